/*
 * Checks the label that participantStatus gives for a table of flags and statuses, one test for
 * each row.
 */
import { expect, test } from 'vitest'
import { participantStatus } from './participantStatus'

const cases: [...Parameters<typeof participantStatus>, label: string][] = [
  [false, 'draft', false, 'First draft'],
  [true, 'draft', false, 'First draft'],
  [false, 'final', false, 'Needs pseudonymisation'],
  [true, 'final', false, 'Ready to analyse'],
  [false, 'draft', true, 'Needs pseudonymisation'],
  [true, 'draft', true, 'In analysis'],
]
for (const [pseudonymised, status, analysed, label] of cases) {
  // Flags that are false drop out, so the first row's test is named "draft: First draft".
  const known = [pseudonymised && 'pseudonymised', status, analysed && 'analysed'].filter(Boolean)
  test(`${known.join(', ')}: ${label}`, () => {
    expect(participantStatus(pseudonymised, status, analysed).label).toBe(label)
  })
}
