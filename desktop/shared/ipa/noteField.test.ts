/*
 * Checks how a note is found as whole lines in a shared field, how it is removed, and how the
 * unclaimed lines are refilled. Places are offsets into the field, with the end exclusive.
 */
import { expect, test } from 'vitest'
import { freeCore, lineBlocks, refillFreeText, removeNoteBlock } from './noteField'

/**
 * "AB" ends in a B, but only a line's start counts, so the match is at 3.
 */
const blocks: [field: string, text: string, starts: number[]][] = [
  ['A\nB\nC', 'B', [2]],
  ['AB\nB', 'B', [3]],
  ['B and more', 'B', []],
  ['A\r\nB', 'A', [0]],
  ['x\ny\nx', 'x\ny', [0]],
  ['A', '', []],
]
for (const [field, text, starts] of blocks) {
  test(`${JSON.stringify(text)} stands as whole lines in ${JSON.stringify(field)}`, () => {
    const found = starts.map((start) => ({ start, end: start + text.length }))
    expect(lineBlocks(field, text)).toEqual(found)
  })
}

test('blanks around a text on its lines belong to it', () =>
  expect(lineBlocks('B\n  A \nC', 'A')).toEqual([{ start: 2, end: 6 }]))

/**
 * A block takes the break before it, or on the first line the one after it, with its "\r".
 */
const removed: [field: string, start: number, end: number, rest: string][] = [
  ['A\nB\nC', 0, 1, 'B\nC'],
  ['A\nB\nC', 2, 3, 'A\nC'],
  ['A\nB\nC', 4, 5, 'A\nB'],
  ['A\r\nB', 0, 1, 'B'],
]
for (const [field, start, end, rest] of removed) {
  test(`no empty line is left in ${JSON.stringify(field)} without letters ${start} to ${end}`, () =>
    expect(removeNoteBlock(field, { start, end })).toBe(rest))
}

const refilled: [field: string, claimed: string, text: string, field: string][] = [
  ['A\nB\nC', 'B', 'X', 'X\nB'],
  ['A\nB\nC', 'B', 'X\nY\nZ', 'X\nB\nY\nZ'],
  ['A\nB\nC', 'B', '', 'B'],
  ['A\n', 'A', 'N', 'A\n\nN'],
  ['A', 'A', 'N', 'A\nN'],
  ['', '', 'N', 'N'],
]
for (const [field, claimed, text, after] of refilled) {
  test(`the free note of ${JSON.stringify(field)} becomes ${JSON.stringify(text)}`, () =>
    expect(refillFreeText(field, lineBlocks(field, claimed), text)).toBe(after))
}

test('blank lines around a free note are no part of it', () =>
  expect(freeCore('\n\nA\n\nB\n\n', []).text).toBe('A\n\nB'))
