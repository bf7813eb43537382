import { type ScreenKeys, useScreenKeys } from '../layout/useScreenKeys'

/** What keys belong to first: whatever is typed into, pressed or chosen from. A timeline only takes arrows. */
const TAKES_KEYS = [
  ...['input:not([type="range"])', 'textarea', 'select', 'button', 'a', 'summary'],
  '[contenteditable]:not([contenteditable="false"])',
  '[role]:not([role="region"], [role="main"], [role="article"])',
].join()
/** Words that a reading screen has selected, and the card that codes them. */
const HOLDS_KEYS = '[data-selection], [data-kw-annotator]'

/** One listens while a panel is open too, but not with a letter that is meant for a control or for chosen words. */
const isMeant = ({ target }: KeyboardEvent): boolean =>
  !(target instanceof Element && target.closest(TAKES_KEYS)) &&
  getSelection()?.isCollapsed !== false &&
  !document.querySelector(HOLDS_KEYS)

/** Keys that work beside those of the screen which the player stands on. */
export const usePlayerKeys = (isActive: boolean, keys: ScreenKeys): void =>
  useScreenKeys(keys, { isActive, isMeant })
