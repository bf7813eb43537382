import { letterOf } from './letterOf'

type Press = Pick<KeyboardEvent, 'key' | 'code' | 'metaKey' | 'ctrlKey' | 'altKey'>

/** ⌘Z, or with Ctrl; with Shift, it stands for redo. */
export const isUndoKey = (press: Press): boolean =>
  letterOf(press) === 'z' && (press.metaKey || press.ctrlKey) && !press.altKey
