import { SPLIT_SHORTCUT } from './splitShortcut'

export const EDITING_TIPS = [
  'Click a timestamp to play from there',
  'Click text to edit',
  'Highlight words to annotate or quote',
  `Hover a line to split (${SPLIT_SHORTCUT}) or merge`,
]
