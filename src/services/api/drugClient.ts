/*
 * Builds the requests for sicknesses, drugs and common categories, and for what a user follows,
 * praises or collects among them. It keeps no state: each property is a function made from a path,
 * and the type argument names the parameters that a caller may pass. These names exist for the
 * type checker only and are gone at runtime.
 */
import { get, postForm, remove, type Paging } from '@/services/endpoints'

/**
 * Following, praising and collecting each use one path for both directions: `postForm` sets the
 * mark and `remove` takes it back, with the same three fields naming the item. `store/category` is
 * also read with `get`, so a path alone does not tell which request is meant. The parameter names
 * differ between neighbours: the collected diseases are searched by `keyword`, the related lists
 * by `keywords`.
 */
export const drugClient = {
  // Categories and items.
  getSicknessTypeList: get('sickness/category'),
  getSicknessList: get<'sickness_category_id' | Paging>('sickness/category/sickness'),
  getAllDrugInquireList: get('drug/category/all/rels'),
  getDrugInquireList: get<'drug_category_id' | Paging>('drug/category/rels'),
  getCommonCategoryList: get<'type' | Paging>('common/category'),
  getCommonDetailList: get<'id'>('base/detail'),

  // Related and recommended lists.
  getRelatedSicknessList: get<'keywords' | Paging>('sickness'),
  getRelatedList: get<'type' | 'keywords' | Paging>('common/recommend/input'),
  getAllRelatedCourseLiveVideoList: get<'keywords'>('common/recommend/recommend'),
  getRecommendList: get<'source_type' | Paging>('common/recommend/by/user'),

  // Following, praising and collecting an item.
  attentionCommonCategoryInfo: postForm<'source_type' | 'source_id' | 'name'>('attention/category'),
  cancelAttentionCommonCategoryInfo: remove<'source_type' | 'source_id' | 'name'>('attention/category'),
  getUserAttentionSickOrSymptomTagList: get('attention/category/list/all'),
  praiseCategoryInfo: postForm<'source_type' | 'source_id' | 'name'>('praise/category'),
  cancelPraiseCategoryInfo: remove<'source_type' | 'source_id' | 'name'>('praise/category'),
  storeCategoryInfo: postForm<'source_type' | 'source_id' | 'name'>('store/category'),
  cancelStoreCategoryInfo: remove<'source_type' | 'source_id' | 'name'>('store/category'),
  getCollectDiseaseList: get<'keyword' | Paging>('store/category/list'),
  getCollectDiseaseListByType: get<'source_type' | 'isOldCollectType' | Paging>('store/category'),
}
