/*
 * Checks the wording and order of the line that sums up a study, from tables of counts and the
 * sentence each should give. The first tables test interviewsPart and workParts alone; the later
 * tests join all parts through ledger and check how statuses are tallied.
 */
import { expect, test } from 'vitest'
import type { MethodType } from '../../shared/study/methodTypes'
import {
  interviewsPart,
  type LedgerCounts,
  ledger,
  overviewProgress,
  summariseOutstanding,
  workParts,
} from './ledger'

/**
 * Puts a part's count before its text, and the text alone where count is undefined, as with the
 * "no … yet" parts and the outstanding ones.
 */
const inWords = (parts: readonly { count?: number; text: string }[]) =>
  parts.map(({ count, text }) => (count === undefined ? text : `${count} ${text}`)).join(' · ')

/**
 * The last row has nothing in analysis but everything done, so the analysis words drop out
 * completely.
 */
const interviews: [total: number, inAnalysis: number, done: number, words: string][] = [
  [0, 0, 0, 'no interviews yet'],
  [1, 0, 0, '1 interview'],
  [1, 1, 0, '1 interview, in analysis'],
  [1, 1, 1, '1 interview, done'],
  [3, 2, 0, '3 interviews, 2 in analysis'],
  [3, 3, 1, '3 interviews, all in analysis, 1 done'],
  [2, 0, 2, '2 interviews, all done'],
]
for (const [total, inAnalysis, done, words] of interviews) {
  test(`a study has ${words}`, () => {
    expect(inWords([interviewsPart(total, inAnalysis, done)])).toBe(words)
  })
}

const work: [method: MethodType, counts: Partial<LedgerCounts>, words: string][] = [
  ['ipa', { statements: 12 }, '12 statements · no personal themes yet'],
  ['ipa', { personalThemes: 3 }, 'no statements yet · 3 personal themes'],
  ['framework', { codes: 2, chartedCases: 1 }, '2 codes · 1 case charted'],
  ['grounded_theory', { codes: 1, categories: 1 }, '1 code · 1 category'],
  ['reflexive_ta', {}, 'no codes yet'],
  ['narrative', { codes: 4 }, 'no accounts yet'],
  ['general', { codes: 1, themes: 0 }, '1 code · no themes yet'],
]
for (const [method, counts, words] of work) {
  test(`${method} says: ${words}`, () => {
    // LedgerCounts requires reflections, though workParts does not read it; the other counts may
    // stay absent and then count as none.
    expect(inWords(workParts(method, { reflections: 0, ...counts }))).toBe(words)
  })
}

test('what still needs pseudonyms comes last and leads to them', () => {
  const outstanding = summariseOutstanding([
    'first-draft',
    'needs-pseudonymisation',
    'needs-pseudonymisation',
  ])
  const progress = { total: 3, inAnalysis: 0, done: 0 }
  const parts = ledger('general', { reflections: 1 }, progress, outstanding)
  expect(inWords(parts)).toBe(
    '3 interviews · no codes yet · 1 reflection · 2 need pseudonymisation · 1 first draft',
  )
  // Only the pseudonymisation part carries a page to go to; the first draft is plain text.
  expect(parts.filter(({ to }) => to).map(({ text }) => text)).toEqual(['2 need pseudonymisation'])
})

test('of two statuses as frequent, the one met first comes first', () => {
  const statuses = ['first-draft', 'needs-pseudonymisation'] as const
  expect(summariseOutstanding(statuses).map(({ text }) => text)).toEqual([
    '1 first draft',
    '1 needs pseudonymisation',
  ])
})

test('an interview that is analysed before it has pseudonyms is outstanding, not in analysis', () => {
  const rows = [
    { pseudonymised: true, status: 'draft', analysed: true },
    { pseudonymised: false, status: 'draft', analysed: true },
    { pseudonymised: true, status: 'draft', analysed: false },
    { pseudonymised: true, status: 'final', analysed: false },
  ] as const
  // One row is in analysis and two are outstanding, which leaves one of the four in the total
  // alone.
  expect(overviewProgress(rows)).toEqual({ total: 4, inAnalysis: 1, outstanding: 2 })
})
