import type { HeardSpeech, ShellCallback } from '@/packages/shell/contract'
import { noted, type ModuleTools, type PhoneModule } from './module'

/** Understands speech without a microphone: what is typed into its box counts as said. */
export const iflyRecognition = ({ dialogs }: ModuleTools): PhoneModule<'iflyRecognition'> => {
  /** Hears of the latest recording, until that is cancelled. */
  let listener: ShellCallback<HeardSpeech> | undefined
  let isRecording = false
  return {
    createUtility: noted,
    record: (_params, answer) => {
      listener = answer
      isRecording = true
      answer({ status: true, eventType: 'recognize_start' })
    },
    stopRecord: async () => {
      if (!isRecording) return
      isRecording = false
      const asking = listener
      const wordStr = await dialogs.enter({ title: '刚才说了什么？', hint: '说的话' })
      if (listener === asking) listener?.({ status: true, eventType: 'recognize_end', wordStr })
    },
    cancelRecord: () => {
      listener = undefined
      isRecording = false
    },
  }
}
