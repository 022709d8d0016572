import type { VideoAudioData } from '@/globalData/audioPlayResource'
import { UserToken } from '@/globalData/UserToken'
import { cut } from '@/packages/utils/cut'
import { submit } from '@/scripts/request/call'
import { publicClient } from '@/services/api/publicClient'

export interface StudyMoment {
  /** "play", "pause" and "ended" are reported at once, "timeupdate" now and then, all else never. */
  type: string
  /** Seconds. */
  currentTime?: number
  duration?: number
}

interface Report {
  /** Whose progress it is: another user may log in while it waits, or while the lesson plays on. */
  userId: string
  fields: { type?: string; course_section_id?: number | string; progress: number }
}

/** So many updates pass between two reports while a lesson plays on. */
const updatesBetween = 30
/** A step of this share is reported at once: a short lesson would be over, or left, before enough updates. */
const largeStep = 0.2

/** Tells the service how far the user has come in a lesson, in one request at a time. */
export function createStudyReporter(): (track: VideoAudioData, moment: StudyMoment) => void {
  let updatesLeft = updatesBetween
  let lesson: VideoAudioData | undefined
  /** Who has started the lesson. What a visitor has started is theirs once they log in. */
  let userId = ''
  let reported = 0
  let sending: Report | undefined
  /**
   * The report of the lesson's end waits here while another, such as that of the "pause" just before, is on its
   * way. All others are dropped then: they are soon out of date.
   */
  let finished: Report | undefined

  const send = async (report: Report) => {
    if (report.userId !== UserToken.val('userId')) return
    sending = report
    await submit(publicClient.recordResourceFootprint(report.fields), { silent: true })
    sending = undefined
    if (!finished) return
    const next = finished
    finished = undefined
    void send(next)
  }

  return (track, { type, currentTime = 0, duration = 0 }) => {
    if (!track.recordFootprint) return
    if (track !== lesson) {
      lesson = track
      userId = ''
      reported = 0
    }
    userId ||= UserToken.val('userId')

    const progress = type === 'ended' ? 1 : duration > 0 ? cut(currentTime / duration, 2) : 0
    if (type === 'timeupdate') {
      const due = updatesLeft <= 0
      updatesLeft = (due ? updatesBetween : updatesLeft) - 1
      if (!due && progress - reported < largeStep) return
    } else if (!['play', 'pause', 'ended'].includes(type)) return

    const fields = { type: track.recordFootprintType, course_section_id: track.id, progress }
    const report = { userId, fields }
    if (!sending) {
      reported = progress
      void send(report)
    } else if (type === 'ended' && JSON.stringify(sending) !== JSON.stringify(report)) finished = report
  }
}
