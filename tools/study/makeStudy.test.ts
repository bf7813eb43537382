/*
 * Checks that the parts of a made-up study agree with each other and that its history leads back
 * to the start. Both tests make studies in a temporary data folder and read them back through the
 * application's own store, so what counts is what was stored. The second test relies on two
 * studies of one size saying the same things, as `makeStudy` starts from the same seed each time.
 */
import { expect, test } from 'vitest'
import { annotationsPath } from '../../desktop/main/store/analysisFolder'
import { projectDir } from '../../desktop/main/store/dataFolder'
import { listHistory, undo } from '../../desktop/main/store/history'
import { readJson } from '../../desktop/main/store/jsonFiles'
import { getProjectDetail } from '../../desktop/main/store/projectDetail'
import { listPseudonyms } from '../../desktop/main/store/pseudonyms'
import type { Annotation } from '../../desktop/shared/coding/annotations'
import { turnFinder } from '../../desktop/shared/coding/turnFinder'
import {
  isFullyPseudonymised,
  pseudonymsOutOfStep,
} from '../../desktop/shared/pseudonyms/pseudonymise'
import type { TranscriptDocument } from '../../desktop/shared/transcript/transcriptDocument'
import { temporaryDataFolder } from '../../desktop/testing/temporaryDataFolder'
import { makeStudy } from './makeStudy'

temporaryDataFolder()

const readInterviews = (projectId: string) =>
  getProjectDetail(projectId).transcripts.map(({ id, json_path }) => ({
    id,
    document: readJson<TranscriptDocument>(`${projectDir(projectId)}/${json_path}`, {} as never),
  }))

test('the interviews, names and extracts of a made-up study fit together', () => {
  const { projectId } = makeStudy({ interviews: 4, turns: 300, extracts: 80, steps: 0 })
  const names = listPseudonyms(projectId)
  const extracts = readJson<Annotation[]>(annotationsPath(projectId), [])
  const interviews = readInterviews(projectId)

  expect(extracts).toHaveLength(80)
  expect(interviews).toHaveLength(4)
  for (const { id, document } of interviews) {
    expect(isFullyPseudonymised(document)).toBe(true)
    expect(pseudonymsOutOfStep(document, names)).toBe(false)
    const findTurn = turnFinder(document.segments)
    for (const extract of extracts.filter(({ transcript_id }) => transcript_id === id)) {
      // An extract whose turn isn't found is compared with an empty text, so a lost turn shows up
      // as a wrong quote.
      const { text = '' } = findTurn(extract) ?? {}
      // The offsets count in the real text, not in the pseudonymised one, and the end is
      // exclusive.
      expect(text.slice(extract.quote_start, extract.quote_end)).toBe(extract.quote)
    }
  }
})

test('every step of its history can be undone, back to the study as it was', () => {
  const size = { interviews: 2, turns: 40, extracts: 10 }
  const untouched = makeStudy({ ...size, steps: 0 })
  const changed = makeStudy({ ...size, steps: 12 })
  // Only the segments are compared: the documents around them hold project ids and audio paths,
  // which differ between the two studies.
  const words = ({ projectId }: { projectId: string }) =>
    readInterviews(projectId).map(({ document }) => document.segments)

  expect(listHistory(changed.projectId).entries).toHaveLength(12)
  expect(words(changed)).not.toEqual(words(untouched))
  // Ends when `undo` returns something falsy.
  while (undo(changed.projectId)) {}
  expect(words(changed)).toEqual(words(untouched))
})
