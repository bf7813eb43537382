import { onRouteChange } from '../onRouteChange'
import { loadAppearance, saveAppearance, systemIsDark } from './appearance'
import { applyAppearance } from './paintAppearance'

/** Milliseconds without a key or pointer press after which a change disturbs nobody. */
const QUIET_AFTER = 30_000
const CHECK_EVERY = 60_000

let following = false

/** Moves to the other palette when the hour or the system asks for it, never in the middle of a sentence. */
export function startFollowingTheLight(): void {
  if (following) return
  following = true
  let lastPress = Date.now()
  let due = false

  const restedLongEnough = () => Date.now() - lastPress > QUIET_AFTER

  function check(quiet: boolean): void {
    const wanted = loadAppearance()
    const fixed = wanted.when === 'day' || wanted.when === 'night'
    const hidden = document.visibilityState === 'hidden'
    if (!fixed && document.documentElement.dataset.palette !== wanted.palette) {
      due = !(hidden || quiet || restedLongEnough())
      if (due) return
      applyAppearance(wanted, { dim: !hidden })
      saveAppearance(wanted)
    }
    due = false
  }

  const pressed = () => {
    lastPress = Date.now()
  }
  addEventListener('keydown', pressed, true)
  addEventListener('pointerdown', pressed, true)
  addEventListener('focus', () => check(true))
  document.addEventListener('visibilitychange', () => check(document.visibilityState === 'visible'))
  systemIsDark().addEventListener('change', () => check(false))
  setInterval(() => check(due && restedLongEnough()), CHECK_EVERY)
  onRouteChange(() => check(true))
}
