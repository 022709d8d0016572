import { allCourses, allDoctors, allLives, allNews, allTests, allVideos } from './catalog.ts'

const linksBy =
  (address: string, items: readonly { id: number; title?: string; name?: string }[]) =>
  (title: string): string => {
    const item = items.find((one) => (one.title ?? one.name) === title)
    if (!item) throw new Error(`Nothing to open is called ${title}`)
    return address + item.id
  }

/** Where the app opens a thing, by its title or name. */
export const linkTo = {
  news: linksBy('/consultation_video_deatil?newsType=word&imformationId=', allNews),
  video: linksBy('/video_detail?videoId=', allVideos),
  course: linksBy('/video_course_detail?courseId=', allCourses),
  live: linksBy('/live_course_detail?liveId=', allLives),
  test: linksBy('/test_by_myself?id=', allTests),
  doctor: linksBy('/doctor_message_detail?doctorId=', allDoctors),
}
