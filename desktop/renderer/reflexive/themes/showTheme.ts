import { controlsIn } from '../../frame/controlsIn'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'

/** The card, button or claim of a theme, which carry its id as `data-theme-card` and so on. */
export const findTheme = (as: 'card' | 'choice' | 'claim', themeId: string): HTMLElement | null =>
  document.querySelector(`[data-theme-${as}="${CSS.escape(themeId)}"]`)

/** Milliseconds after which the cards around one that opens have come to rest. */
const AT_REST = 220

export function scrollToTheme(as: 'card' | 'choice', themeId: string): void {
  const shown = findTheme(as, themeId)
  const room = shown?.offsetParent?.clientHeight ?? 0
  shown?.scrollIntoView({
    // Of one that is higher than the list, its beginning.
    block: shown.offsetHeight > room ? 'start' : 'nearest',
    behavior: prefersReducedMotion() ? 'instant' : 'smooth',
  })
}

/** Leads to the concept of a theme just made: what its passages share comes before its name. */
export const showNewTheme = (themeId: string): void =>
  void onceDrawn(() => {
    focusClaim(themeId, 'concept')
    scrollToTheme('card', themeId)
    setTimeout(() => scrollToTheme('card', themeId), AT_REST)
  })

export function focusClaim(themeId: string, field: 'name' | 'concept'): void {
  const words = findTheme('claim', themeId)?.querySelector<HTMLTextAreaElement>(`[name="${field}"]`)
  words?.focus({ preventScroll: true })
  if (field === 'name') words?.select()
}

/** What stands for a theme here: its card, its button or its node on the map. */
export function placeOfTheme(themeId: string): HTMLElement | undefined {
  const places = [
    findTheme('card', themeId)?.querySelector<HTMLElement>('[aria-expanded]'),
    findTheme('choice', themeId),
    document.querySelector<HTMLElement>(`[data-map-node="${CSS.escape(themeId)}"]`),
  ]
  return places.find((place) => place instanceof HTMLElement)
}

/** Where one works on in a view that was just opened: at the theme or the code in hand, or else at its beginning. */
export function placeInHand(themeId: string): HTMLElement | undefined {
  const work = document.querySelector('main [data-fills]')
  return placeOfTheme(themeId) ?? controlsIn(work?.querySelector('[data-in-hand]') ?? work)[0]
}

export function focusTheme(themeId: string): boolean {
  const place = placeOfTheme(themeId)
  place?.focus({ preventScroll: true })
  return place !== undefined
}
