import { writeFileSync } from 'node:fs'
import { crc32, deflateSync } from 'node:zlib'

const SIGNATURE = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a])

const number = (value) => {
  const bytes = Buffer.alloc(4)
  bytes.writeUInt32BE(value)
  return bytes
}

function chunk(name, data) {
  const named = Buffer.concat([Buffer.from(name, 'latin1'), data])
  return Buffer.concat([number(data.length), named, number(crc32(named))])
}

/** From "#rrggbb", or "#rrggbbaa" for what shows the ground, to four bytes. */
const bytesOf = (colour = '#00000000') => Buffer.from(`${colour.slice(1)}ff`.slice(0, 8), 'hex')

/** Writes rows of letters as a picture, each letter a square of `cell` pixels in its colour. */
export function writePng(path, { rows, palette, cell }) {
  const lines = rows.flatMap((row) => {
    const pixels = [...row].flatMap((letter) => new Array(cell).fill(bytesOf(palette[letter])))
    // Each line begins with how it was filtered: not at all.
    return new Array(cell).fill(Buffer.concat([Buffer.alloc(1), ...pixels]))
  })
  const header = Buffer.concat([
    number(rows[0].length * cell),
    number(rows.length * cell),
    Buffer.from([8, 6, 0, 0, 0]), // eight bits each of red, green, blue and opacity
  ])
  const data = deflateSync(Buffer.concat(lines), { level: 9 })
  const parts = [chunk('IHDR', header), chunk('IDAT', data), chunk('IEND', Buffer.alloc(0))]
  writeFileSync(path, Buffer.concat([SIGNATURE, ...parts]))
}
