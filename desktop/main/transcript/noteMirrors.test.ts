import { expect, test } from 'vitest'
import { blockRemoved, lineAdded } from './noteMirrors'

const added: [before: unknown, after: unknown, line: string | undefined][] = [
  ['a', 'a\nb', 'b'],
  ['a', 'a\nb\nc', 'b\nc'],
  ['', 'b', 'b'],
  [undefined, 'b', 'b'],
  ['a', 'ab', undefined],
  ['a', 'a\n', undefined],
  ['a', 'b\na', undefined],
  ['', '', undefined],
]
for (const [before, after, line] of added) {
  test(`from ${JSON.stringify(before)} to ${JSON.stringify(after)} adds ${line}`, () => {
    expect(lineAdded(before, after)).toBe(line)
  })
}

const removed: [before: string, note: string, after: string, isRemoved: boolean][] = [
  ['a\nb\nc', 'b', 'a\nc', true],
  ['a\nb\nc', 'a', 'b\nc', true],
  ['a\nb\nc', 'c', 'a\nb', true],
  ['a', 'a', '', true],
  ['a\r\nb', 'a', 'b', true],
  ['b1\nb\nc', 'b', 'b1\nc', true],
  ['b\na\nb', 'b', 'b\na', true],
  ['a\nbc', 'b', 'a\nc', false],
  ['a\nb', 'b', 'a\n', false],
  ['a\nb', '', 'a\nb', false],
]
for (const [before, note, after, isRemoved] of removed) {
  const name = [before, note, after].map((text) => JSON.stringify(text))
  test(`${name[0]} without ${name[1]} is ${isRemoved ? '' : 'not '}${name[2]}`, () => {
    expect(blockRemoved(before, after, note)).toBe(isRemoved)
  })
}
