import { reactive, ref } from 'vue'
import { shell, type HeardSpeech, type NativeModules, type ShellError } from '@/packages/shell'
import { ownEntry } from '@/packages/utils/ownEntry'
import { messagePop } from '@/scripts/tool/messagePop'
import { APP_KEYS } from '@/services/config'

/** What the user is told when the recogniser reports something but no words. */
const withoutWords = {
  recognize_start: '',
  record_end: '',
  recognize_end: '未识别到声音，请慢慢说~',
}

/** At most so many milliseconds of silence before and after what is said, in this quality, without punctuation. */
const recording = { vadbos: 5000, vadeos: 3000, rate: 16000, asrptt: 0 } as const
/** Milliseconds: a shorter touch does not count as holding the button. */
const holdTime = 300
/** Milliseconds to read the words before their results cover them. */
const readingTime = 500

/** Listens while a button is held, and hands on what was said. */
export function listening(onWords: (words: string) => void) {
  const status = ref<'start' | 'underway' | 'stop'>('start')
  const words = ref('')
  let recogniser: NativeModules['iflyRecognition'] | undefined
  let hold: number | undefined
  let reading: number | undefined

  function reset() {
    recogniser?.cancelRecord()
    status.value = 'start'
  }

  function hear(report?: HeardSpeech, error?: ShellError) {
    if (!recogniser) return
    if (report?.status && report.wordStr) {
      words.value = report.wordStr
      window.clearTimeout(reading)
      reading = window.setTimeout(() => onWords(words.value), readingTime)
      return
    }
    // Words have already been understood: how the recording ends makes no difference.
    if (reading) return
    const complaint = report?.status
      ? (ownEntry(withoutWords, report.eventType) ?? '未识别到声音')
      : error?.msg
    if (!complaint) return
    reset()
    messagePop.toast(complaint)
  }

  return reactive({
    status,
    words,
    begin() {
      recogniser = shell.nativeModule('iflyRecognition')
      recogniser?.createUtility(APP_KEYS.speech)
    },
    press() {
      if (!recogniser || hold || status.value === 'stop') return
      hold = window.setTimeout(() => {
        status.value = 'underway'
        recogniser?.record(recording, hear)
      }, holdTime)
    },
    release() {
      if (!recogniser) return
      if (status.value === 'underway') status.value = 'stop'
      recogniser.stopRecord()
      window.clearTimeout(hold)
      hold = undefined
    },
    /** Closes the microphone and forgets what is still on its way. */
    end() {
      reset()
      recogniser = undefined
      window.clearTimeout(hold)
      window.clearTimeout(reading)
    },
  })
}
