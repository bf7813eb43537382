/*
 * Gathers the bundled pictures into one object, so that a feature can ask for a picture by its key
 * and get what the import resolved to. Each key is the name of its import, and the type at the end
 * is derived from those keys. Under Vite, a path ending in `?inline` gives the picture itself as a
 * data URL, while the others give whatever URL the build assigns.
 */
import bee from '../../assets/pictures/bee.png'
import beeBank from '../../assets/pictures/bee-bank.png'
import beeDown from '../../assets/pictures/bee-down.png'
import beeUp from '../../assets/pictures/bee-up.png'
import books from '../../assets/pictures/books.png?inline'
import cable from '../../assets/pictures/cable.png?inline'
import cloudLong from '../../assets/pictures/cloud-long.png?inline'
import cloudSmall from '../../assets/pictures/cloud-small.png?inline'
import coffee from '../../assets/pictures/coffee.png?inline'
import dazed from '../../assets/pictures/dazed.png'
import duck from '../../assets/pictures/duck.png'
import email from '../../assets/pictures/email.png'
import gameOver from '../../assets/pictures/game-over.png'
import highScore from '../../assets/pictures/high-score.png'
import hit from '../../assets/pictures/hit.png'
import jump from '../../assets/pictures/jump.png'
import retry from '../../assets/pictures/retry.png'
import runExtended from '../../assets/pictures/run-extended.png'
import runGreeting from '../../assets/pictures/run-greeting.png'
import runPassing from '../../assets/pictures/run-passing.png'
import runPushOff from '../../assets/pictures/run-push-off.png'
import score from '../../assets/pictures/score.png?inline'
import squiggle from '../../assets/pictures/squiggle.png?inline'
import start from '../../assets/pictures/start.png'
import tip from '../../assets/pictures/tip.png'

/** The small pictures that several features show. `tools/pictures` draws them. */
export const assetUrls = {
  runPassing,
  runExtended,
  runPushOff,
  runGreeting,
  jump,
  duck,
  hit,
  tip,
  dazed,
  beeUp,
  beeBank,
  beeDown,
  bee,
  email,
  squiggle,
  books,
  cable,
  coffee,
  cloudSmall,
  cloudLong,
  score,
  start,
  retry,
  gameOver,
  highScore,
}

/**
 * Follows the object by itself: a picture added above becomes a valid role, and the name of one
 * taken out stops compiling wherever it is used. `'beeUp'` is a role, `'bee-up'` is not.
 */
export type PictureRole = keyof typeof assetUrls
