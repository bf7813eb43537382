/*
 * Times opening an interview, saving a small change to one, and asking for the next undo steps.
 * The first two are set against bare parsing and writing of the same content. Run numbers pick the
 * interviews directly, without wrapping round, so the runs must not outnumber the 15 prepared
 * here.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { nextChanges } from '../../desktop/main/store/history'
import {
  loadTranscript,
  transcriptAbsolutePath,
} from '../../desktop/main/store/transcriptDocuments'
import { saveEditedTranscript } from '../../desktop/main/transcript/saveEditedTranscript'
import type { TranscriptSegment } from '../../desktop/shared/transcript/transcriptDocument'
import { largeStudy } from './largeStudy'
import { medianDuration, milliseconds, report, timesAsLong } from './report'

export default async function measureInterviews(): Promise<void> {
  const { projectId, interviewIds } = largeStudy()
  const interview = (run: number) => interviewIds[run] as string

  const pathOf = (run: number) => transcriptAbsolutePath(projectId, interview(run))
  // Read beforehand, so the yardstick is parsing alone, while the measured side also has to fetch
  // the file.
  const texts = interviewIds.slice(0, 15).map((_, run) => readFileSync(pathOf(run), 'utf8'))
  report(
    'Opening an interview, against parsing its text',
    await timesAsLong(
      // Another one each time: what was read last is remembered.
      (run) => loadTranscript(projectId, interview(run)),
      (run) => JSON.parse(texts[run] as string),
    ),
    'under 1.5 ×',
  )

  const documents = interviewIds
    .slice(0, 15)
    .map((interviewId) => loadTranscript(projectId, interviewId))
  // Changes the eighth turn of each document in memory before the clock starts, so that the saves
  // have a difference to store.
  for (const { segments } of documents) (segments[7] as TranscriptSegment).memo = 'Changed.'
  // The yardstick writes the same document, flushed to disk, into one copy beside the first
  // interview, so no real transcript is touched by it.
  report(
    'Saving one turn with its undo step, against writing the interview',
    await timesAsLong(
      // Another interview each time, since changes to the same one share a step.
      (run) => saveEditedTranscript(projectId, interview(run), documents[run] as never),
      (run) =>
        writeFileSync(`${pathOf(0)}.copy`, JSON.stringify(documents[run], null, 2), {
          flush: true,
        }),
    ),
    'under 4 ×',
  )

  // Asked after the saves above, so the history has steps to look through.
  report(
    'Asking what can be undone',
    milliseconds(await medianDuration(() => nextChanges(projectId))),
    'under 1 ms',
  )
}
