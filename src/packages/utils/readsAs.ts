/** A flag or small number as the service may send it. */
export type Loose = number | string | boolean | null | undefined

/** Whether a value means this number: true and "1" mean 1; false, "" and "0.00" mean 0; nothing means neither. */
export const readsAs = (value: Loose, number: number): boolean =>
  value !== null && value !== undefined && Number(value) === number

/** Whether a flag is there and does not mean 0. */
export const isSet = (value: Loose): boolean => Boolean(value) && !readsAs(value, 0)
