/*
 * Checks how an account splits into prose and quotations, and how both stay in step when words are
 * edited or quotations moved. Accounts are spelt as one line: makeAccount turns it into a theme,
 * the change under test is spread over that theme, and accountOf reads the result back in the same
 * spelling. The assertions therefore mostly compare reading order, not stored slots.
 */
import { expect, test } from 'vitest'
import { makeReflexiveTheme } from '../../testing/makeReflexiveState'
import { reflexiveAccountBlocks } from '../export/accountBlocks'
import { editRun, type ManuscriptItem, manuscriptItems, moveQuote, placeQuote } from './manuscript'
import type { ReflexiveTheme } from './reflexiveState'

/** "One A Two B": paragraphs are words, quotations single letters. */
const accountOf = (theme: ReflexiveTheme) =>
  reflexiveAccountBlocks(theme)
    .map((block) => block.text ?? block.quotationId)
    .join(' ')

function makeAccount(account: string, evidenceIds?: string[]): ReflexiveTheme {
  const paragraphs: string[] = []
  const quotationPositions: Record<string, number> = {}
  for (const part of account.split(' ')) {
    // The slot is the number of paragraphs met so far, so "One A Two B" gives A 1 and B 2.
    if (part.length === 1) quotationPositions[part] = paragraphs.length
    else paragraphs.push(part)
  }
  return makeReflexiveTheme({
    writing: paragraphs.join('\n\n'),
    evidenceIds: evidenceIds ?? Object.keys(quotationPositions),
    quotationPositions,
  })
}

const show = (item: ManuscriptItem) =>
  item.kind === 'quote' ? item.id : `(${item.text.replaceAll('\n\n', ' ')})`

/**
 * Only the first quotation of a group has a run before it: in "One A B", asking for B throws.
 */
function write(theme: ReflexiveTheme, beforeId: string, text: string): ReflexiveTheme {
  const run = manuscriptItems(theme).find(
    (item) => item.kind === 'prose' && (item.beforeId ?? 'end') === beforeId,
  )
  if (run?.kind !== 'prose') throw new Error(`There is no place to write before ${beforeId}.`)
  return { ...theme, ...editRun(theme, run, text) }
}

test('there is a place to write before every group of quotations, and at the end', () => {
  const unplaced = makeReflexiveTheme({
    writing: 'One\n\nTwo\n\nThree',
    evidenceIds: ['A', 'B', 'C'],
    quotationPositions: { A: 1, B: 1, gone: 2 },
  })
  // C has no position, so it follows the last paragraph; "gone" has one but is not among the
  // evidence, so it yields no item.
  expect(manuscriptItems(unplaced).map(show)).toEqual([
    ...['(One)', 'A', 'B'],
    ...['(Two Three)', 'C', '()'],
  ])
  expect(manuscriptItems(makeAccount('A')).map(show)).toEqual(['()', 'A', '()'])
})

/**
 * In the last case the run covers slots 0 to 2 and shrinks to one paragraph, so A goes from 2 to 1
 * and B from 3 to 2.
 */
const written: [rule: string, account: string, key: string, text: string, now: string][] = [
  [
    'quotations stay beside their paragraphs',
    'One A Two B',
    'B',
    'Two\n\nMore',
    'One A Two More B',
  ],
  ['a first paragraph comes before the quotations', 'A B', 'A', 'One', 'One A B'],
  ['what is added at the end comes after them', 'One A', 'end', 'Two\n\nThree', 'One A Two Three'],
  [
    'a paragraph less takes later quotations along',
    'One Two A Three B',
    'A',
    'One',
    'One A Three B',
  ],
]
for (const [rule, account, key, text, now] of written) {
  test(rule, () => expect(accountOf(write(makeAccount(account), key, text))).toBe(now))
}

test('a paragraph that is about to follow leaves nothing behind until it has words', () => {
  expect(write(makeAccount('One A Two'), 'A', 'One\n').writing).toBe('One\n\nTwo')
})

// Without "Two", A and B both stand at slot 1, where only the order of evidenceIds separates them.
// That order began as B, A, so the edit has to rewrite it.
test('an emptied paragraph leaves the quotations around it in the order in which they were read', () => {
  const cleared = write(makeAccount('One A Two B', ['B', 'A']), 'B', ' \n')
  expect(accountOf(cleared)).toBe('One A B')
  expect(accountOf(write(cleared, 'A', 'One more'))).toBe('One more A B')
})

test('words that were typed while the account changed replace the paragraph that they were typed in', () => {
  const [run] = manuscriptItems(makeAccount('One Two A Three B'))
  if (run?.kind !== 'prose') throw new Error('An account begins with a place to write.')
  const typed = (account: string) => {
    const theme = makeAccount(account)
    return accountOf({ ...theme, ...editRun(theme, run, 'One\n\nTwice') })
  }
  // The run is looked for by its words: found at its old start, found one paragraph later, then
  // not found, so that the new words go in at 0 and replace nothing.
  expect(typed('One A Two Three B')).toBe('One A Twice Three B')
  expect(typed('New One Two A Three B')).toBe('New One Twice A Three B')
  expect(typed('Other A Three B')).toBe('One Twice Other A Three B')
})

/**
 * Within a slot a step swaps two neighbours; otherwise it crosses one paragraph and lands on the
 * near side of the quotations there. Undefined means either end of the account, or an id that is
 * not quoted.
 */
const moved: [id: string, step: -1 | 1, account: string, now: string | undefined][] = [
  ['B', -1, 'One A B Two', 'One B A Two'],
  ['A', 1, 'One A B Two', 'One B A Two'],
  ['B', 1, 'One A B Two C', 'One A Two B C'],
  ['C', -1, 'One A B Two C', 'One A B C Two'],
  ['A', -1, 'A One', undefined],
  ['A', 1, 'One A', undefined],
  ['B', 1, 'One A', undefined],
]
for (const [id, step, account, now] of moved) {
  test(`${id} moves ${step} in "${account}"`, () => {
    const theme = makeAccount(account)
    const change = moveQuote(theme, id, step)
    expect(change && accountOf({ ...theme, ...change })).toBe(now)
  })
}

test('a passage is quoted at the end, at a slot, or before another quotation', () => {
  const theme = makeAccount('One A Two B')
  const after = (...place: [slot?: number, beforeId?: string]) =>
    accountOf({ ...theme, ...placeQuote(theme, 'C', ...place) })
  expect(after()).toBe('One A Two B C')
  expect(after(1)).toBe('One A C Two B')
  expect(after(1, 'A')).toBe('One C A Two B')
  // C is last in evidenceIds here, yet is read first because its slot is 0.
  expect(after(0)).toBe('C One A Two B')
})
