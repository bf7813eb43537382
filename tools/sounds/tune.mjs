import { addBass, addMallet, levelled } from './instruments.mjs'
import { RATE } from './writeWav.mjs'

const BEAT = 0.5
const BAR = 4 * BEAT

// Each bar: its bass, its chord, and its melody in eight steps. The last one comes to rest, so that
// the tune can begin again without a seam.
const BARS = [
  ['F2 C3', 'A3 C4', 'C5 . A4 . F4 A4 C5 .'],
  ['D3 A2', 'F3 A3', 'D5 . C5 A4 . F4 A4 .'],
  ['Bb2 F3', 'D4 F4', 'Bb4 . D5 . F5 . D5 Bb4'],
  ['C3 G2', 'E4 G4', 'C5 . . G4 . A4 Bb4 .'],
  ['F2 C3', 'A3 C4', 'C5 . A4 . F4 A4 C5 .'],
  ['D3 A2', 'F3 A3', 'F5 . E5 . D5 . A4 .'],
  ['G2 D3', 'Bb3 D4', 'Bb4 . A4 G4 . Bb4 D5 .'],
  ['C3 G2', 'E4 G4', 'C5 . . . G4 . E5 .'],
  ['Bb2 F3', 'D4 F4', 'F5 . D5 . Bb4 D5 F5 .'],
  ['C3 G2', 'E4 G4', 'G5 . E5 . C5 . E5 .'],
  ['A2 E3', 'C4 E4', 'E5 . C5 A4 . C5 E5 .'],
  ['D3 A2', 'F3 A3', 'D5 . . A4 . D5 F5 .'],
  ['G2 D3', 'Bb3 D4', 'D5 . Bb4 . G4 Bb4 D5 .'],
  ['C3 G2', 'E4 G4', 'E5 . D5 . C5 . G4 .'],
  ['F2 C3', 'A3 C4', 'A4 . C5 . F5 . C5 .'],
  ['F2', 'A3 C4', 'A4 . F4 . . . . .'],
]

/** "Little library": half a minute that may go round and round. */
export function tune() {
  const samples = new Float64Array(BARS.length * BAR * RATE)
  BARS.forEach(([bass, chord, melody], bar) => {
    const start = bar * BAR
    bass.split(' ').forEach((name, half) => {
      addBass(samples, start + half * 2 * BEAT, name, 0.42)
    })
    for (const beat of bar === BARS.length - 1 ? [1] : [1, 3]) {
      for (const name of chord.split(' ')) addMallet(samples, start + beat * BEAT, name, 0.13)
    }
    melody.split(' ').forEach((name, step) => {
      // The second half of each beat comes a little late: it walks rather than marches.
      const late = step % 2 === 1 ? 0.1 * BEAT : 0
      if (name !== '.') addMallet(samples, start + (step * BEAT) / 2 + late, name, 0.4)
    })
  })
  return levelled(samples)
}
