import type { ThemeDecision } from './reflexiveState'

const VERBS: Record<ThemeDecision['kind'], string> = {
  split: 'Split',
  combine: 'Combined',
  rename: 'Renamed',
  archive: 'Archived',
}

export const REFLEXIVE_DECISION_KINDS = Object.keys(VERBS) as ThemeDecision['kind'][]

/** "Combined with Home", "Split from Home"; without the other theme or the former name, "Split". */
export function reflexiveDecisionPhrase(decision: Pick<ThemeDecision, 'kind' | 'subject'>): string {
  const { kind, subject } = decision
  if (!subject) return VERBS[kind]
  return `${VERBS[kind]} ${kind === 'combine' ? 'with' : 'from'} ${subject}`
}
