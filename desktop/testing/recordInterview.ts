/*
 * Makes a sound file of a spoken interview with the program flite. Each sentence is spoken into
 * the target path itself and read back without its header, so that file is scratch space until the
 * joined sound is written over it.
 */
import { spawnSync } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'

/** What one person asks and another one answers. */
export const INTERVIEW = [
  ['How did you first hear about the garden?', 'I saw a woman who was planting trees.'],
  ['What did she say to you?', 'She gave me a piece of bread and asked me to help her.'],
  ['What did you do on your first day?', 'I carried water and we sat under the apple tree.'],
  ['Who else came to the garden?', 'There was an old man who knew the names of all the birds.'],
  ['What changed for you after the summer?', 'I began to sleep well and I was not alone.'],
] as const

const RATE = 16_000
const HEADER = 44

/** Has two voices speak the interview so many times, and leaves seconds to think after each turn. */
export function recordInterview(path: string, { pause = 0.5, times = 1 } = {}): void {
  // Two bytes for each sample: half a second takes 2 * 16000 * 0.5 = 16000 bytes.
  const silence = Buffer.alloc(2 * RATE * pause)
  const pieces = INTERVIEW.flatMap(([question, answer]) => [
    ...[speak(path, 'rms', question), silence],
    ...[speak(path, 'slt', answer), silence],
  ])
  const sound = Buffer.concat(Array(times).fill(pieces).flat())
  // The path still holds the last sentence, whose header fits all but the two lengths. Those are
  // written anew: at byte 4 what follows the first eight bytes, and at byte 40 the sound alone.
  const header = readFileSync(path).subarray(0, HEADER)
  header.writeUInt32LE(HEADER - 8 + sound.length, 4)
  header.writeUInt32LE(sound.length, HEADER - 4)
  writeFileSync(path, Buffer.concat([header, sound]))
}

function speak(path: string, voice: string, text: string): Buffer {
  spawnSync('flite', ['-voice', voice, '-t', text, '-o', path])
  return readFileSync(path).subarray(HEADER)
}
