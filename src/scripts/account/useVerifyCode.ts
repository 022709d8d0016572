import { computed, reactive, ref } from 'vue'
import { CountDown } from '@/model/tool/CountDown'
import { asUser } from './login'
import { submit } from '@/scripts/request/call'
import { messagePop } from '@/scripts/tool/messagePop'
import type { Answer } from '@/services/envelope'

export interface VerifyCodeConfig {
  /** Asks the service to send a code. */
  request: () => Answer
  /** What is wrong with the address typed, in words for the user; the service is then not asked. */
  fault?: () => string | undefined
  /** The wait for the next code begins with the tap, even if the request fails. Otherwise only with a sent code. */
  countsFromTap?: boolean
  /** The code is for the signed-in user's own account: if the login has ended, it opens first. */
  forUser?: boolean
  /** Tells the user when the code was sent. */
  tellsSent?: boolean
  /** Written behind the seconds. */
  unit?: 's' | 'S'
}

const seconds = 60

/** The control beside a field for a verification code: asks for one, and then waits before the next. */
export function useVerifyCode(config: VerifyCodeConfig) {
  const { request, fault, countsFromTap = false, tellsSent = false, unit = 's', forUser } = config
  const remaining = ref(0)
  const countDown = new CountDown(seconds, (left) => (remaining.value = left))

  /** Each request sends a message, so taps that follow while one is on its way ask for nothing. */
  let isSending = false

  async function send() {
    const text = fault?.()
    if (text) return messagePop.toast(text)
    if (isSending) return
    isSending = true
    if (countsFromTap) countDown.start()
    const sent = await submit(request())
    isSending = false
    if (!sent) return
    if (!countsFromTap) countDown.start()
    if (tellsSent) messagePop.toast('验证码已发送')
  }

  return reactive({
    isWaiting: computed(() => remaining.value > 0),
    label: computed(() => (remaining.value > 0 ? `${remaining.value}${unit}` : '获取验证码')),
    send: () => (forUser ? asUser(send) : send()),
  })
}
export type VerifyCode = ReturnType<typeof useVerifyCode>
