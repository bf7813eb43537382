import type { AnnotatorAction } from './AnnotatorTarget'

export interface MenuEntry {
  /** "marks" opens the list of passage marks. */
  action: AnnotatorAction | 'marks'
  label: string
  hint: string
}

const QUOTATION: MenuEntry = {
  action: 'quote_bank',
  label: 'Save as quotation',
  hint: 'Save this passage as a quotation',
}
const MARKS: MenuEntry = {
  action: 'marks',
  label: 'Mark passage…',
  hint: 'Strong quotation, divergent case, key phrase, review and safety flags',
}
const REFLEXIVE = { action: 'reflexive', hint: 'A reflexive note, saved to your diary' } as const
const MEMO = { action: 'memo', hint: 'Send this passage to a memo' } as const

interface Entries {
  first: readonly MenuEntry[]
  more: readonly MenuEntry[]
}

/** For studies that show the tools of interpretative phenomenological analysis. */
export const IPA_ENTRIES: Entries = {
  first: [
    {
      action: 'ipa_note',
      label: 'Add exploratory note',
      hint: 'Descriptive, linguistic or conceptual note on this passage',
    },
    {
      action: 'statement',
      label: 'Create experiential statement',
      hint: 'Distil this passage into an experiential statement',
    },
    QUOTATION,
  ],
  more: [
    {
      action: 'pet',
      label: 'Link as theme evidence',
      hint: 'Link this passage as evidence for a Personal Experiential Theme',
    },
    MARKS,
    { ...REFLEXIVE, label: 'Reflexive note' },
    { ...MEMO, label: 'Case memo' },
  ],
}

export const USUAL_ENTRIES: Entries = {
  first: [
    { action: 'code', label: 'Add code', hint: 'Apply a code to this passage' },
    { action: 'note', label: 'Add note', hint: 'A note on this passage' },
    QUOTATION,
  ],
  more: [
    { action: 'theme', label: 'Link to theme', hint: 'Connect this passage to a theme' },
    MARKS,
    { ...REFLEXIVE, label: 'Add reflexive note' },
    { ...MEMO, label: 'Send to memo' },
  ],
}

/** Behind the card, which has the first entries as buttons. */
export const CARD_ENTRIES: readonly Omit<MenuEntry, 'hint'>[] = [
  { action: 'pet', label: 'Add to a personal theme…' },
  { action: 'marks', label: 'Mark passage…' },
  { action: 'reflexive', label: 'Reflection' },
  { action: 'memo', label: 'Case memo' },
]
