// Plays the sounds of the game into desktop/assets/sounds: node tools/sounds/make.mjs
import { root } from '../run.mjs'
import { effects } from './effects.mjs'
import { tune } from './tune.mjs'
import { writeWav } from './writeWav.mjs'

for (const [name, samples] of Object.entries({ ...effects, 'little-library': tune() })) {
  writeWav(`${root}desktop/assets/sounds/${name}.wav`, samples)
}
