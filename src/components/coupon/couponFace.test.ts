/*
 * Checks the texts that `couponFace` makes of a rule, for rates and for amounts, sent as numbers
 * or as strings.
 */
import { expect, test } from 'vitest'
import { couponFace } from './couponFace'

const faceOf = (type: string, res: number | string, full = 100) =>
  couponFace({ id: 1, rule: { type: 'full_reduce', rule: { type, condition: [{ full, res }] } } })

test.each([
  [0.8, '8折'],
  ['0.85', '8.5折'],
  [0.57, '5.7折'],
])('who pays the share %s of the price sees %s', (rate, amount) => {
  expect(faceOf('discount', rate)).toEqual({ amount, threshold: '满100可用' })
})

test('an amount off is shown as it was sent, and a rule that says nothing has no face', () => {
  // The string keeps its last zero, and a no-break space holds sign and amount together.
  expect(faceOf('money', '10.50')).toMatchObject({ amount: '¥\u00a010.50' })
  expect(couponFace({ id: 1, rule: { type: 'full_reduce', rule: { condition: [] } } })).toBeUndefined()
})
