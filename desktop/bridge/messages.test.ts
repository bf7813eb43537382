/*
 * Sends each value through packing, JSON and unpacking and expects it back unchanged; the 100,000
 * bytes need four blocks of 0x8000, the last one partly filled.
 */
import { expect, test } from 'vitest'
import { packArgument, unpackArgument } from './messages'

const values: [kind: string, value: unknown][] = [
  ['an absent argument stays absent', undefined],
  ['null stays null', null],
  ['bytes arrive as bytes', Uint8Array.from({ length: 100_000 }, (_, index) => index % 256)],
  ['a record that looks packed stays a record', { value: { bytes: 'AA==' } }],
]

for (const [rule, value] of values) {
  test(rule, () => {
    const sent = JSON.parse(JSON.stringify(packArgument(value)))
    expect(unpackArgument(sent)).toEqual(value)
  })
}
