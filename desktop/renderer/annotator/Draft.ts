import type { WrittenKind } from '../../shared/coding/noteKinds'
import { typedSince } from '../../shared/plain/typedSince'
import type { AnnotatorTarget, PanelAction } from './AnnotatorTarget'

/** What has been chosen and written for one passage so far. */
export interface Draft {
  /** None while it is still to be chosen. */
  action?: PanelAction
  kind: WrittenKind
  /** Of a code or theme. */
  name: string
  /** A note or statement, or the title of a memo. */
  text: string
  /** A statement that comes with something else. */
  statement: string
  /** Whether a statement is about the chosen words or the whole turn. */
  scope: 'section' | 'whole'
  isQuotation: boolean
  isRisk: boolean
}

/** An empty draft, with what the host asked for already chosen. */
export function draftFor({ action: preset, wholeTurn }: AnnotatorTarget): Draft {
  const empty: Draft = {
    kind: 'exploratory',
    name: '',
    text: '',
    statement: '',
    scope: wholeTurn ? 'whole' : 'section',
    isQuotation: false,
    isRisk: false,
  }
  return { ...empty, ...chosenBy(preset) }
}

function chosenBy(preset: AnnotatorTarget['action']): Partial<Draft> {
  if (!preset || preset === 'quote_bank' || preset.startsWith('mark:')) return {}
  if (preset === 'statement') return { action: 'note', kind: 'experiential' }
  const [action, kind = 'exploratory'] = preset.split(':')
  return { action, kind } as Partial<Draft>
}

export const isWritten = ({ name, text, statement }: Draft): boolean =>
  [name, text, statement].some((field) => field.trim() !== '')

/** What was typed while a draft was being saved: it begins the next one on the same words. */
export const restOf = (saved: Draft, now: Draft): Draft => ({
  ...now,
  name: typedSince(saved.name, now.name),
  text: typedSince(saved.text, now.text),
  statement: typedSince(saved.statement, now.statement),
})
