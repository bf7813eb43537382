import { expect, test } from 'vitest'
import type { Annotation } from '../../shared/coding/annotations'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { keepQuotationsWhole } from './keepQuotationsWhole'

const words = ['Why?', 'It', 'rained.'].map((text, start) => ({
  ...{ id: text, text, start },
  end: start + 1,
}))
const { segments } = makeDocument({ text: 'Why? It rained.', words, end: 3 })
const voices = ['Ann', 'Zoe'].map((speaker, start) => ({ speaker, start, id: speaker }))
const heard = new Map([['turn-1', { speaker: 'Needs review', voices }]])
const extracts = ['Why?', 'Why? It', 'rained.'].map((quote) => makeAnnotation({ quote }))

test('only for extracts amid which the voice changes is it asked whether they are quoted', () => {
  const asked: string[] = []
  const isQuoted = ({ quote }: Annotation) => asked.push(quote) === 0
  keepQuotationsWhole(segments, heard, { 'turn-1': extracts }, isQuoted)
  expect(asked).toEqual(['Why? It'])
})

test('a turn that stays whole is by whom it was heard as a whole', () => {
  const kept = keepQuotationsWhole(segments, heard, { 'turn-1': extracts }, () => true)
  expect(kept.get('turn-1')?.voices).toMatchObject([{ speaker: 'Needs review' }])
})
