/** The checks of the account forms. */
export const Regex = {
  isPhoneNumber: (text: string) => /^1\d{10}/.test(text),
  isEmpty: (value: unknown) => String(value ?? '').trim() === '',
  isEmail: (text: string) => /^\w[\w.+-]*@[a-z\d]+(-+[a-z\d]+)*(\.[a-z\d]+(-+[a-z\d]+)*)+$/i.test(text),
}
