import { prefersReducedMotion } from '../motion/prefersReducedMotion'
import {
  type Appearance,
  type AppearanceChoice,
  resolveAppearance,
  saveAppearance,
} from './appearance'
import { mix } from './colour'
import { paletteFor, paletteTokens } from './palettes'

/** The pending frame that lets transitions run again after a repaint. */
let themeFrame = 0

function tokensFor({ room, theme, contrast }: Appearance): Record<string, string> {
  const { tokens } = paletteFor(room, theme)
  if (contrast === 'standard') return tokens
  const { '--paper': paper = '', '--ink': ink = '' } = tokens
  const towardInk = (name: string, share: number) => mix(tokens[name] ?? ink, ink, share)
  const mapBorders = Object.keys(tokens).filter((name) => /^--map-.*-border$/.test(name))
  return {
    ...tokens,
    '--border': mix(paper, ink, 0.48),
    '--border-strong': mix(paper, ink, 0.65),
    '--control-border': mix(paper, ink, 0.72),
    '--ink-soft': towardInk('--ink-soft', 0.35),
    '--ink-faint': towardInk('--ink-faint', 0.45),
    ...Object.fromEntries(mapBorders.map((name) => [name, towardInk(name, 0.42)])),
  }
}

/**
 * Every colour that moves arrives at once. A rule that switches transitions off would do the same, but
 * the page would be styled all over again when it goes: on a long transcript that can be felt.
 */
function endTransitions(): void {
  for (const animation of document.getAnimations()) {
    if (animation instanceof CSSTransition) animation.finish()
  }
}

/** Writes the look on the document root, in one step. */
export function paint(appearance: Appearance): void {
  const root = document.documentElement
  cancelAnimationFrame(themeFrame)
  root.dataset.themeChanging = ''
  root.dataset.contrast = appearance.contrast
  root.dataset.palette = appearance.palette
  root.dataset.room = appearance.room
  for (const name of paletteTokens) root.style.removeProperty(name)
  for (const [name, colour] of Object.entries(tokensFor(appearance))) {
    root.style.setProperty(name, colour)
  }
  root.dataset.theme = appearance.theme
  endTransitions()
  themeFrame = requestAnimationFrame(() => {
    endTransitions()
    themeFrame = requestAnimationFrame(() => {
      endTransitions()
      delete root.dataset.themeChanging
      themeFrame = 0
    })
  })
}

let latest: Appearance | undefined
let dimming: ViewTransition | undefined

/** The transition paints a frame later: by then another look may have been chosen. */
function dimInto(appearance: Appearance): void {
  const root = document.documentElement
  root.dataset.appearanceDim = ''
  const transition = document.startViewTransition(() => paint(latest ?? appearance))
  dimming = transition
  const ended = () => {
    if (dimming === transition) delete root.dataset.appearanceDim
  }
  transition.ready.catch(() => undefined)
  transition.finished.then(ended, ended)
}

export function applyAppearance(choice: AppearanceChoice, { dim = false } = {}): Appearance {
  const appearance = resolveAppearance(choice)
  const { palette, contrast } = document.documentElement.dataset
  const noticeable = palette !== appearance.palette || contrast !== appearance.contrast
  latest = appearance
  if (
    dim &&
    noticeable &&
    !prefersReducedMotion() &&
    'startViewTransition' in document &&
    document.visibilityState === 'visible'
  ) {
    dimInto(appearance)
  } else {
    paint(appearance)
  }
  dispatchEvent(new CustomEvent('kw-appearance-change', { detail: appearance }))
  return appearance
}

export function chooseAppearance(choice: AppearanceChoice): Appearance {
  saveAppearance(choice)
  return applyAppearance(choice, { dim: true })
}
