/*
 * Checks the list of statements that caseStatements builds from annotations and from the turns'
 * own text. One test covers order, personal themes and what is left out; the other covers finding
 * a turn again after line numbers have shifted.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { renumberLines } from '../transcript/groupIntoTurns'
import { splitSegmentAt } from '../transcript/splitSegmentAt'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { caseStatements } from './caseStatements'

/**
 * The note's text doubles as its id, so the keys expected below can be read as text.
 */
const statement = (line_number: number, note_text: string, fields = {}) =>
  makeAnnotation({ id: note_text, note_kind: 'experiential', line_number, note_text, ...fields })

test('lists annotated statements and those kept in their turns by line', () => {
  const interview = makeDocument(
    { text: 'Cold tea.', experiential_statement: ' Waiting ' },
    { text: 'Home.', experiential_statement: 'Left out\nAlone\nCold' },
  )
  const listed = caseStatements(interview, [
    statement(2, ' Alone ', { quote: 'Home', color: '#f2d382' }),
    makeAnnotation({ line_number: 1, pet: 'Time' }),
    statement(1, ' '),
    statement(9, 'Gone'),
  ])
  expect(listed).toEqual([
    {
      key: 'segment:turn-1',
      segment_id: 'turn-1',
      line: 1,
      text: 'Waiting',
      quote: 'Cold tea.',
      pet: 'Time',
    },
    {
      key: ' Alone ',
      annotation_id: ' Alone ',
      segment_id: 'turn-2',
      line: 2,
      text: ' Alone ',
      quote: 'Home',
      pet: '',
      color: '#f2d382',
    },
    {
      key: 'segment:turn-2',
      segment_id: 'turn-2',
      line: 2,
      text: 'Left out\nCold',
      quote: 'Home.',
      pet: '',
    },
    expect.objectContaining({ key: 'Gone', segment_id: '', line: 9 }),
  ])
})

test('a statement stays one, and on its turn, when a turn above is split', () => {
  const { segments } = makeDocument(
    { text: 'One two' },
    { text: 'Cold tea.', experiential_statement: 'Waiting' },
  )
  const [first, second] = segments as [TranscriptSegment, TranscriptSegment]
  const split = renumberLines([...splitSegmentAt(first, 4, 5, 'new'), second])
  const listed = caseStatements({ segments: split }, [
    statement(2, 'Waiting', { segment_id: 'turn-2', quote: 'tea' }),
  ])
  expect(listed).toMatchObject([{ text: 'Waiting', segment_id: 'turn-2', line: 3 }])
})
