import type { VideoAudioData } from '@/globalData/audioPlayResource'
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
  type?: string
  course_section_id?: number | string
  progress: number
}

/** Between two reports while a lesson goes on. */
const updatesBetween = 30

/** Tells the service how far the user has come in a lesson, in one request at a time. */
export function createStudyReporter(): (track: VideoAudioData, moment: StudyMoment) => void {
  let updatesLeft = updatesBetween
  let sending: Report | undefined
  /** That a lesson was finished must not be lost to the "pause" just before; all else is soon out of date. */
  let finished: Report | undefined

  const send = async (report: Report) => {
    sending = report
    await submit(publicClient.recordResourceFootprint({ ...report }), { silent: true })
    sending = undefined
    if (!finished) return
    const next = finished
    finished = undefined
    void send(next)
  }

  return (track, { type, currentTime = 0, duration = 0 }) => {
    if (!track.recordFootprint) return
    if (type === 'timeupdate') {
      const due = updatesLeft <= 0
      updatesLeft = (due ? updatesBetween : updatesLeft) - 1
      if (!due) return
    } else if (!['play', 'pause', 'ended'].includes(type)) return

    const progress = type === 'ended' ? 1 : duration > 0 ? cut(currentTime / duration, 2) : 0
    const report = { type: track.recordFootprintType, course_section_id: track.id, progress }
    if (!sending) void send(report)
    else if (type === 'ended' && JSON.stringify(sending) !== JSON.stringify(report)) finished = report
  }
}
