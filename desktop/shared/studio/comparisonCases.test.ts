/*
 * Checks the order and the labels of cases from interviews and annotations together.
 */
import { expect, test } from 'vitest'
import { comparisonCases } from './comparisonCases'

test('cases are labelled by title, numbered where titles are shared', () => {
  const interviews = [
    { id: 'a', title: 'Ann' },
    { id: 'b', title: null },
    { id: 'c', title: '' },
  ]
  const annotations = [
    { transcript_id: 'gone', transcript_title: 'Ann' },
    { transcript_id: 'gone', transcript_title: 'Later title' },
    { transcript_id: '', transcript_title: 'No interview' },
    { transcript_id: 'c', transcript_title: 'Cara' },
  ]
  // “gone” keeps the first title remembered for it. It is numbered 4 for its place among all
  // cases, and the annotation without an id makes none.
  expect(comparisonCases(interviews, annotations)).toEqual([
    { id: 'a', label: 'Ann (1)' },
    { id: 'b', label: 'Untitled interview' },
    { id: 'c', label: 'Cara' },
    { id: 'gone', label: 'Ann (4)' },
  ])
})
