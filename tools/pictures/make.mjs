// Draws the small pictures of desktop/assets/pictures anew, from the rows of letters beside this file:
//   node tools/pictures/make.mjs
import { root } from '../run.mjs'
import { pictures as bee } from './bee.mjs'
import { pictures as robot } from './robot.mjs'
import { pictures as signs } from './signs.mjs'
import { pictures as things } from './things.mjs'
import { writePng } from './writePng.mjs'

for (const [name, picture] of Object.entries({ ...bee, ...robot, ...things, ...signs })) {
  writePng(`${root}desktop/assets/pictures/${name}.png`, picture)
}
