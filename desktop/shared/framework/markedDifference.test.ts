/*
 * Checks that case names in difference lines are replaced by those to show, even when names are
 * swapped.
 */
import { expect, test } from 'vitest'
import { renameInDifferences } from './markedDifference'

/**
 * Applied one after the other, these two entries would undo each other, so a half-known line takes
 * one change only.
 */
const shownAs = new Map([
  ['Interview 02', 'Interview 01'],
  ['Interview 01', 'Interview 02'],
])
const lines: [rule: string, cases: string, shown: string][] = [
  ['two cases can trade names', 'Interview 02 and Interview 01', 'Interview 01 and Interview 02'],
  ['so can one beside a lost name', 'Interview 02 and the first', 'Interview 01 and the first'],
  ['or behind it', 'the first and Interview 02', 'the first and Interview 01'],
]
for (const [rule, cases, shown] of lines) {
  test(rule, () =>
    expect(renameInDifferences(`Difference — ${cases}: Longer.`, shownAs)).toBe(
      `Difference — ${shown}: Longer.`,
    ),
  )
}
