/*
 * Checks when an interview may leave with pseudonyms and what preparing it writes. The table tries
 * the rule on documents made in memory; the later tests use a stored interview and compare a
 * preview with an export, since only the export may change the store.
 */
import { beforeEach, expect, test } from 'vitest'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { getTranscriptMeta, markTranscriptPseudonymised } from '../store/interviews'
import { createProject } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'
import { loadTranscript } from '../store/transcriptDocuments'
import { preparedTranscript, pseudonymProblem } from './preparedTranscript'

temporaryDataFolder()

/**
 * Has its pseudonymised words, while `EDITED` has none and so counts as a line still to be done.
 */
const READY = { text: 'Yes.', anonymised_text: 'Yes.' }
const EDITED = { text: 'No.' }
const turns = (count: number, turn: Partial<TranscriptSegment>) => Array(count).fill(turn)

/**
 * A missing third entry means that no problem is expected. In the third case two lines lack their
 * words and two turns are spoken, as the silent one doesn't count: 2 of 2 reads as never
 * pseudonymised. In the last it is 11 of 20, so lines are named, the first eight and then an
 * ellipsis.
 */
const problems: [what: string, document: Partial<TranscriptSegment>[], problem?: string][] = [
  ['an interview without turns', []],
  ['one with a silent turn', [READY, { text: '' }]],
  ['one never pseudonymised', [EDITED, EDITED, { text: '' }], 'has not been pseudonymised yet'],
  ['one corrected line', [...turns(6, READY), EDITED], 'Line 7 was edited after'],
  ['a renamed speaker', [READY, { ...READY, anonymised_speaker: '' }], 'Line 2 was edited after'],
  [
    'many corrected lines',
    [...turns(11, EDITED), ...turns(9, READY)],
    'Lines 1, 2, 3, 4, 5, 6, 7, 8… were edited after',
  ],
]
for (const [what, document, problem] of problems) {
  test(`${what} ${problem ? 'says what is missing' : 'is ready'}`, () => {
    // The empty list of names leaves the lines themselves as the only source of a problem.
    const found = pseudonymProblem(makeDocument(...document), [])
    if (problem) expect(found).toContain(problem)
    else expect(found).toBeUndefined()
  })
}

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  // The speaker has no pseudonym stored, as in older interviews, and `words` is there to show that
  // the export drops it.
  addInterview(project, 'Ann', makeDocument({ ...READY, speaker: 'Zoe', words: [] }))
  markTranscriptPseudonymised('Ann')
  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Ada' })
})
const prepare = (commit: boolean) => preparedTranscript(project, 'Ann', true, commit).document
const storedSpeaker = () => loadTranscript(project, 'Ann').segments[0]?.anonymised_speaker

test('speakers without a pseudonym get one, which only an export keeps', () => {
  expect(prepare(false).segments[0]).toMatchObject({ anonymised_speaker: 'Ada' })
  expect(prepare(false).segments[0]).not.toHaveProperty('words')
  // Two previews have run by now, and the stored turn is still as it was.
  expect(storedSpeaker()).toBeUndefined()
  prepare(true)
  expect(storedSpeaker()).toBe('Ada')
})

test('a changed list refuses the interview, and only an export takes its mark', () => {
  // The stored text still says "Yes." where the list would now make it "Aye.", so the two are out
  // of step.
  addPseudonym(project, { real_value: 'Yes', pseudonym: 'Aye' })
  expect(() => prepare(false)).toThrow('The list of names has changed')
  expect(getTranscriptMeta('Ann')?.pseudonymised).toBe(true)
  const ways = [{ label: 'Open Pseudonyms', address: 'pseudonyms?interview=Ann' }]
  // Must follow the preview: this call clears the mark before it throws, and the line above needs
  // it still set.
  expect(() => prepare(true)).toThrow(expect.objectContaining({ ways }))
  expect(getTranscriptMeta('Ann')?.pseudonymised).toBe(false)
})
