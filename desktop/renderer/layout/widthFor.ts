const WIDE_PROJECT_SCREENS = /^\/projects\/[^/]+(\/(export|quotes|pseudonyms))?$/

/** How wide a screen's block may become; without an answer the screen decides by itself. */
export function widthFor(path: string): 'home' | 'standard' | 'wide' | undefined {
  if (path === '/') return 'home'
  if (path === '/help' || /^\/settings(\/|$)/.test(path)) return 'standard'
  if (path === '/projects/new') return undefined
  return path === '/focus' || WIDE_PROJECT_SCREENS.test(path) ? 'wide' : undefined
}
