/*
 * Times two kinds of export from the large study against plain reading of the same files, so that
 * the results say more about the code than about the machine. One interview is prepared with
 * pseudonyms beside bare parsing; then the findings and the people are gathered beside loading all
 * the interviews.
 */
import { readFileSync } from 'node:fs'
import { preparedTranscript } from '../../desktop/main/export/preparedTranscript'
import { studyPeople } from '../../desktop/main/export/studyPeople'
import { studySource } from '../../desktop/main/export/studySource'
import { annotationsPath } from '../../desktop/main/store/analysisFolder'
import {
  loadTranscript,
  transcriptAbsolutePath,
} from '../../desktop/main/store/transcriptDocuments'
import { largeStudy } from './largeStudy'
import { longestHold, medianDuration, milliseconds, report, timesAsLong } from './report'

export default async function measureExports(): Promise<void> {
  const { projectId, interviewIds } = largeStudy()
  // Starts again at the first interview when the runs outnumber them: with 30 interviews, run 31
  // takes the second.
  const interview = (run: number) => interviewIds[run % interviewIds.length] as string
  report(
    'Preparing an interview with pseudonyms, against parsing it and the extracts',
    await timesAsLong(
      (run) => preparedTranscript(projectId, interview(run), true, false),
      (run) => {
        const files = [
          transcriptAbsolutePath(projectId, interview(run)),
          annotationsPath(projectId),
        ]
        for (const file of files) JSON.parse(readFileSync(file, 'utf8'))
      },
    ),
    'under 3 ×',
  )

  const reading = await medianDuration(() => {
    for (const id of interviewIds) loadTranscript(projectId, id)
  }, 3)
  // One pass yields both figures: the total time, and the longest hold within it. If reading took
  // 200 ms and this 300 ms, the report says 1.50 ×.
  const started = performance.now()
  const hold = await longestHold(async () => {
    await studySource(projectId, { kind: 'findings' }, true).read()
    studyPeople(projectId, true)
  })
  report(
    'The findings of a study with their people, against reading each interview once',
    `${((performance.now() - started) / reading).toFixed(2)} ×`,
    'under 2 ×',
  )
  report('Longest hold meanwhile', milliseconds(hold), 'under 100 ms')
}
