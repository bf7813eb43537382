/*
 * Holds the rows of the annotator's menus as plain data: one set for studies with the IPA tools,
 * one for the others, and one for the list behind the card. A row's `id` is what the menus hand to
 * `run`, except for "marks", which they catch themselves to show another list.
 */
import type { MenuRow } from '../frame/menus/MenuRows'
import type { AnnotatorAction } from './AnnotatorTarget'

export interface MenuEntry extends MenuRow {
  /** "marks" opens the list of passage marks. */
  id: AnnotatorAction | 'marks'
}

const QUOTATION: MenuEntry = {
  id: 'quote_bank',
  label: 'Save as quotation',
  hint: 'Save this passage as a quotation',
}
const MARKS: MenuEntry = {
  id: 'marks',
  label: 'Mark passage…',
  hint: 'Strong quotation, divergent case, key phrase, review and safety flags',
}
/**
 * The label is left out because the two sets word it differently. `as const` keeps the id a
 * literal, which `MenuEntry` asks for.
 */
const REFLEXIVE = { id: 'reflexive', hint: 'A reflexive note, saved to your diary' } as const
const MEMO = { id: 'memo', hint: 'Send this passage to a memo' } as const

/**
 * `first` shows at once, `more` after its button is pressed.
 */
interface Entries {
  first: readonly MenuEntry[]
  more: readonly MenuEntry[]
}

/** For studies that show the tools of interpretative phenomenological analysis. */
export const IPA_ENTRIES: Entries = {
  first: [
    {
      id: 'ipa_note',
      label: 'Add exploratory note',
      hint: 'Descriptive, linguistic or conceptual note on this passage',
    },
    {
      id: 'statement',
      label: 'Create experiential statement',
      hint: 'Distil this passage into an experiential statement',
    },
    QUOTATION,
  ],
  more: [
    {
      id: 'pet',
      label: 'Link as theme evidence',
      hint: 'Link this passage as evidence for a Personal Experiential Theme',
    },
    MARKS,
    { ...REFLEXIVE, label: 'Reflexive note' },
    { ...MEMO, label: 'Case memo' },
  ],
}

/**
 * There is no "pet" row here, so the menu's remark about creating a statement first never appears
 * in this set.
 */
export const USUAL_ENTRIES: Entries = {
  first: [
    { id: 'code', label: 'Add code', hint: 'Apply a code to this passage' },
    { id: 'note', label: 'Add note', hint: 'A note on this passage' },
    QUOTATION,
  ],
  more: [
    { id: 'theme', label: 'Link to theme', hint: 'Connect this passage to a theme' },
    MARKS,
    { ...REFLEXIVE, label: 'Add reflexive note' },
    { ...MEMO, label: 'Send to memo' },
  ],
}

/** Behind the card, which has the first entries as buttons. */
export const CARD_ENTRIES: readonly MenuEntry[] = [
  { id: 'pet', label: 'Add to a personal theme…' },
  { id: 'marks', label: 'Mark passage…' },
  { id: 'reflexive', label: 'Reflection' },
  { id: 'memo', label: 'Case memo' },
]
