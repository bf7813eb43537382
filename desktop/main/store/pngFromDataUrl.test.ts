import { expect, test } from 'vitest'
import { MAX_PICTURE_BYTES, pngFromDataUrl } from './pngFromDataUrl'

const png = (size: number) =>
  Buffer.concat([Buffer.from([0x89, 0x50, 0x4e, 0x47]), Buffer.alloc(size)]).subarray(0, size)
const url = (bytes: Buffer, type = 'image/png') => `data:${type};base64,${bytes.toString('base64')}`

const cases: [rule: string, value: unknown, accepted: boolean][] = [
  ['takes the largest picture', url(png(MAX_PICTURE_BYTES)), true],
  ['refuses a larger one', url(png(MAX_PICTURE_BYTES + 1)), false],
  ['refuses one that is cut short', url(png(7)), false],
  ['refuses other bytes', url(Buffer.alloc(20)), false],
  ['refuses another type', url(png(20), 'image/jpeg'), false],
  ['refuses a line break', `${url(png(21))}\n`, false],
  ['refuses what is no text', png(20), false],
]
for (const [rule, value, accepted] of cases) {
  test(rule, () => expect(pngFromDataUrl(value) !== undefined).toBe(accepted))
}
