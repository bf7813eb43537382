import { IS_MAC } from '../frame/isMac'

/** The keys that split a turn, as they are drawn; both work on every system. */
export const SPLIT_SHORTCUT = IS_MAC ? '⌘↵' : 'Ctrl+↵'
