/*
 * Checks the wording of a decision: "with" for combining, "from" for the other kinds, and the bare
 * verb when the subject is empty or left out.
 */
import { expect, test } from 'vitest'
import type { ThemeDecision } from './reflexiveState'
import { reflexiveDecisionPhrase } from './themeDecisions'

const cases: [kind: ThemeDecision['kind'], subject: string | undefined, phrase: string][] = [
  ['combine', 'Home', 'Combined with Home'],
  ['split', 'Home', 'Split from Home'],
  ['rename', 'Home', 'Renamed from Home'],
  ['rename', '', 'Renamed'],
  ['archive', undefined, 'Archived'],
]
for (const [kind, subject, phrase] of cases) {
  test(phrase, () => expect(reflexiveDecisionPhrase({ kind, subject })).toBe(phrase))
}
