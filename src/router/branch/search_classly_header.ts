/*
 * Builds two result windows, each from a single map of kinds, so that the header's tabs and the
 * frames agree in number and order. `results` calls `framesOf` once per kind and hands the kind's
 * type to the frame as tagClasslyType.
 */
import { framesOf, type PagePath, type WindowTable } from '../entry'

/** One frame of the page and one tab of the header for each kind of result. */
const results = (page: PagePath, kinds: Record<`${string}_frm`, { title: string; type: string }>) => ({
  tabs: Object.values(kinds),
  frames: Object.entries(kinds).flatMap(([frame, { type }]) =>
    framesOf(page, 'tagClasslyType', { [frame]: type }),
  ),
})

/**
 * The first kind gives the tab 疾病 and a frame with tagClasslyType "sickness". The router drops
 * that parameter from links, since the frames own it.
 */
export const searchClasslyHeader = {
  search_disease_result: results('disease/search_disease_result_frm', {
    search_disease_result_frm: { title: '疾病', type: 'sickness' },
    search_symptom_result_frm: { title: '症状', type: 'symptom' },
    search_drug_result_frm: { title: '药品', type: 'drug' },
  }),
  search_result: results('home_page/search_result_frm', {
    discover_search_frm: { title: '发现', type: 'find' },
    emergency_search_frm: { title: '急救', type: 'emergency' },
    selfSave_search_frm: { title: '自救', type: 'selfSave' },
    healthyCourse_search_frm: { title: '健康课堂', type: 'healthyCourse' },
    living_search_frm: { title: '直播', type: 'living' },
    news_search_frm: { title: '资讯', type: 'news' },
    video_search_frm: { title: '疾病百科', type: 'video' },
    healthyTest_search_frm: { title: '健康测测', type: 'healthyTest' },
    healthyCircle_search_frm: { title: '健康圈', type: 'healthyCircle' },
    sickness_search_frm: { title: '疾病', type: 'sickness' },
    symptom_search_frm: { title: '症状', type: 'symptom' },
    drug_search_frm: { title: '药品', type: 'drug' },
  }),
} satisfies WindowTable
