import { wordsOf } from './wordsOf'

/** They join the names of many people. At the end they are somebody's own: "Priya Das", "Minh Le". */
export const PARTICLES = wordsOf(`
  al and bin da das de dei del della den der di do dos du el ibn la las le les los san st ste ten ter und van vom von zu
  zum zur
`)
