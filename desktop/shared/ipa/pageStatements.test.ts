/*
 * Checks how statements on a turn are sorted and flagged, and that the turn's own field adds what
 * no record holds.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeTurn } from '../../testing/makeTurn'
import { pageStatements } from './pageStatements'

test('statements know whether their words are some, all or gone, and what the turn says itself stays beside them', () => {
  const turn = makeTurn({
    id: 'turn',
    text: 'The tea went cold. ',
    experiential_statement: 'Waits\nIs alone',
  })
  const statement = (id: string, quote: string, quote_start?: number) =>
    makeAnnotation({ id, quote, quote_start, note_kind: 'experiential', note_text: 'Waits ' })
  // A missing quote_start sorts as -1, so 'gone' comes before 'all' at 0 and 'some' at 4, the
  // reverse of the order given here.
  const found = pageStatements(turn, [
    statement('some', 'tea', 4),
    statement('all', 'The tea went cold.', 0),
    statement('gone', 'coffee'),
  ])
  const brief = found.map(({ key, span, whole, lost }) => [key, span?.start, whole, lost])
  expect(brief).toEqual([
    ['gone', undefined, false, true],
    ['all', undefined, true, false],
    ['some', 4, false, false],
    ['segment:turn', undefined, true, false],
  ])
  // The records' text is trimmed to 'Waits' and takes that line out of the field.
  expect(found.at(-1)?.text).toBe('Is alone')
})
