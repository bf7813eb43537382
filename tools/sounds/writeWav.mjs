import { writeFileSync } from 'node:fs'

export const RATE = 16_000

const MU_LAW = 7

/** One byte a sample, finer where it is quiet: half the size of plain samples, and no hiss to hear. */
function toMuLaw(sample) {
  const size = Math.min(Math.round(Math.abs(sample) * 32767), 32635) + 132
  const exponent = Math.floor(Math.log2(size)) - 7
  const mantissa = (size >> (exponent + 3)) & 15
  return ~((sample < 0 ? 128 : 0) | (exponent << 4) | mantissa) & 255
}

/** Writes samples between -1 and 1 as a sound with one channel. */
export function writeWav(path, samples) {
  const header = Buffer.alloc(46)
  header.write('RIFF', 0)
  header.writeUInt32LE(38 + samples.length, 4)
  header.write('WAVEfmt ', 8)
  header.writeUInt32LE(18, 16)
  header.writeUInt16LE(MU_LAW, 20)
  header.writeUInt16LE(1, 22)
  header.writeUInt32LE(RATE, 24)
  header.writeUInt32LE(RATE, 28)
  header.writeUInt16LE(1, 32)
  header.writeUInt16LE(8, 34)
  header.write('data', 38)
  header.writeUInt32LE(samples.length, 42)
  writeFileSync(path, Buffer.concat([header, Buffer.from(Array.from(samples, toMuLaw))]))
}
