import { useMedia } from '../../../frame/useMedia'
import { NARROW } from '../sidePanel'

/** Whether the window has no room for text and panel side by side. */
export const useNarrow = (): boolean => useMedia(NARROW)
