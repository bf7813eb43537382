/*
 * Checks how card sizes are chosen and how backs are fitted. One test also takes the choice
 * through cutPages and CutSheet, and measures the finished sheet for words that overflow.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadPaperFaces } from '../document/paperFace'
import { measureNode } from '../layout/measureHost'
import { CutSheet } from './CutSheet'
import { type CardShape, groupBox } from './cardSizes'
import { type CardFitter, cardFitter, chooseCut, stepCut, switchShape } from './chooseCut'
import { cutPages } from './cutPages'
import type { CutCard } from './cutRuns'
import { fitBacks } from './fitBacks'

// Widths depend on the typeface, so the paper faces must be there before anything is measured.
beforeAll(loadPaperFaces)

/**
 * Keys count from loose:0 within each call; the test of full cards looks them up by these.
 */
const cards = (...texts: string[]): CutCard[] =>
  texts.map((text, at) => ({ key: `loose:${at}`, text, mark: '#9a4a3b' }))

const SHORT = cards('Low tide', 'Waiting for the boat', 'Home')
const cut = (shape: CardShape, fitter: CardFitter) => {
  const { perPage, pt } = chooseCut(shape, fitter)
  return [perPage, pt]
}

test('short words come twelve to a page, and one long one makes all cards larger', () => {
  const short = cardFitter(SHORT)
  // 16 is the most that maxPtFor allows for three columns and four rows: 196 / 3 is 65.3 mm, and a
  // quarter of that rounds to 16.
  expect([cut('cards', short), cut('bubbles', short)]).toEqual([
    [12, 16],
    [12, 16],
  ])
  // One step along the ladder goes from 3 by 4 cards to 3 by 5, so 15 to a page.
  const more = stepCut(chooseCut('cards', short), 1, short)
  expect(more).toMatchObject({ perPage: 15 })
  const long = cardFitter([...SHORT, ...cards('It went on and on, year after year. '.repeat(9))])
  const [perPage = 0, pt] = cut('cards', long)
  expect(perPage).toBeLessThan(12)
  expect(pt).toBeGreaterThanOrEqual(14)
  expect(switchShape(chooseCut('cards', long), 'bubbles', long)).toMatchObject({ shape: 'bubbles' })
})

test('a card too full for any size has one of its own, and loses no word', () => {
  // The second card is too long at any size, and the third is one word of 300 letters with no
  // place to break.
  const full = cards('Low tide', 'And on it went. '.repeat(250), 'a'.repeat(300))
  const choice = chooseCut('cards', cardFitter(full))
  // The largest cards and MIN_PT are the end of the search. Only the two that still overflow get a
  // size of their own.
  expect(choice).toMatchObject({ perPage: 3, pt: 10 })
  expect([...(choice.own?.keys() ?? [])]).toEqual(['loose:1', 'loose:2'])
  const [page] = cutPages([{ kind: 'loose', groups: [full] }], choice)
  const sheet = page && (
    <CutSheet page={page} choice={choice} study="" title="" number={1} total={1} />
  )
  const { height } = groupBox('cards', choice.grid)
  // The box is in millimetres and scrollHeight in pixels, at 96 to 25.4 mm: a height of 73.9 mm
  // allows about 279 px. One pixel of tolerance absorbs rounding.
  const overflow = measureNode(sheet, (host) =>
    [...host.querySelectorAll('[data-fit]')].map(
      (words) =>
        words.scrollHeight - (height * 96) / 25.4 > 1 || words.scrollWidth > words.clientWidth + 1,
    ),
  )
  expect(overflow).toEqual([false, false, false])
})

test('a back is as large as it fits, and says how much there was no room for', () => {
  const statement = 'Holds on to the oldest in the room, and is surprised to be glad of it.'
  const [small, large] = [['Home'], Array(60).fill(statement)].map((holds) => ({ holds }))
  // Chinese has no spaces, so this quotation can only be shortened between characters.
  const words = [{ text: '等他回来'.repeat(400), source: 'Ada' }, { text: 'No' }]
  const backs = fitBacks(
    [small, large, { words }, {}].map((back, at) => ({ key: String(at), text: '', back })),
    groupBox('cards', { cols: 3, rows: 4 }),
    13,
  )
  expect(backs.get('0')).toEqual({ back: small, pt: 13 })
  const cutShort = backs.get('1')
  const held = cutShort?.back.holds?.length ?? 0
  // At the smallest size for backs, what is held and what is counted in more still add up to all
  // 60.
  expect(cutShort).toMatchObject({ pt: 7, back: { more: 60 - held } })
  expect(held).toBeGreaterThan(2)
  expect(backs.get('2')?.back).toMatchObject({ more: 1, words: [{ source: 'Ada' }] })
  expect(backs.get('2')?.back.words?.[0]?.text).toMatch(/^(等他回来)+.*…$/)
  // An empty back gets no entry at all.
  expect(backs.has('3')).toBe(false)
})
