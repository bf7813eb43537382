import type { WrittenKind } from '../../shared/coding/noteKinds'
import { typedSince } from '../../shared/plain/typedSince'
import type { AnnotatorTarget, PanelAction } from './AnnotatorTarget'

/** What is typed, and isn't lost when the panel closes or saves. */
interface Typed {
  /** Of a code or theme. */
  name: string
  /** A note or statement, or the title of a memo. */
  text: string
  /** A statement that comes with something else. */
  statement: string
}

const NOTHING_TYPED: Typed = { name: '', text: '', statement: '' }
const TYPED = Object.keys(NOTHING_TYPED) as (keyof Typed)[]

/** What has been chosen and written for one passage so far. */
export interface Draft extends Typed {
  /** None while it is still to be chosen. */
  action?: PanelAction
  kind: WrittenKind
  /** Whether a statement is about the chosen words or the whole turn. */
  scope: 'section' | 'whole'
  isQuotation: boolean
  isRisk: boolean
}

/** An empty draft, with what the host asked for already chosen. */
export function draftFor({ action: preset, wholeTurn }: AnnotatorTarget): Draft {
  const empty: Draft = {
    ...NOTHING_TYPED,
    kind: 'exploratory',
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

export const isWritten = (draft: Draft): boolean =>
  TYPED.some((field) => draft[field].trim() !== '')

/** What was typed while a draft was being saved: it begins the next one on the same words. */
export const restOf = (saved: Draft, now: Draft): Draft => {
  const rest = { ...now }
  for (const field of TYPED) rest[field] = typedSince(saved[field], now[field])
  return rest
}
