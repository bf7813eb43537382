import { somethingOpen } from '../../layout/somethingOpen'
import { isForScreen, type ScreenKeys, useScreenKeys } from '../../layout/useScreenKeys'

/** Escape leaves what was begun in the reader from its fields too, and from the code picker, which is a part of it. */
const isMeant = (event: KeyboardEvent): boolean =>
  event.key === 'Escape'
    ? !somethingOpen((surface) => !surface.matches('[data-rta-picker]'))
    : isForScreen(event)

/** The player below the text has these, and would lose them to a row of the reader. */
type KeysOfPlayer = 'a' | 'n' | ' '

/** Keys of a coding reader, wherever the focus is. */
export const useReaderKeys = (
  keys: ScreenKeys & Partial<Record<KeysOfPlayer, never>>,
  isActive = true,
): void => useScreenKeys(keys, { isActive, isMeant })
