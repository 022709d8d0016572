import { Regex } from '@/packages/utils/regex'

/** What is wrong with a phone number as it was typed, in words for the user; nothing when it will do. */
export function phoneFault(phone: string, emptyText = '请输入手机号'): string | undefined {
  if (Regex.isEmpty(phone)) return emptyText
  return Regex.isPhoneNumber(phone) ? undefined : '手机号格式错误'
}
