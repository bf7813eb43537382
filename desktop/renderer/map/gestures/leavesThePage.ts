import type { KeyboardEvent } from 'react'
import { IS_MAC } from '../../frame/isMac'
import { takesTyping } from '../../frame/takesTyping'

/** Alt with an arrow moves nodes; a little beside one, it must not lead back a page. */
export const leavesThePage = ({ altKey, key, target }: KeyboardEvent): boolean =>
  altKey &&
  (key === 'ArrowLeft' || key === 'ArrowRight') &&
  // There it goes from word to word.
  !(IS_MAC && takesTyping(target as Element))
