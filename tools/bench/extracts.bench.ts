/*
 * Times adding an extract and exporting all of them in the large study. Each is set against the
 * plain file work it cannot do without: writing the list of extracts, or loading the interviews.
 * The list is read once at the start, so the count in the report and the yardstick's content stay
 * the same while extracts are added.
 */
import { writeFileSync } from 'node:fs'
import { listAnnotations } from '../../desktop/main/analysis/coding/annotations'
import { annotationsRequests } from '../../desktop/main/analysis/coding/annotationsRequests'
import {
  exportAnnotations,
  exportTextFilter,
} from '../../desktop/main/analysis/coding/exportAnnotations'
import type { RequestContext } from '../../desktop/main/requests/handlers'
import { annotationsPath } from '../../desktop/main/store/analysisFolder'
import { loadTranscript } from '../../desktop/main/store/transcriptDocuments'
import type { NewAnnotation } from '../../desktop/shared/coding/annotations'
import { largeStudy } from './largeStudy'
import { longestHold, medianDuration, milliseconds, report, timesAsLong } from './report'

export default async function measureExtracts(): Promise<void> {
  const { projectId, interviewIds } = largeStudy()
  const extracts = listAnnotations(projectId)
  // Lies beside the real file, so both sides write to the same folder and the extracts themselves
  // are not overwritten.
  const copy = `${annotationsPath(projectId)}.copy`
  // Both sides deal with the whole list, and the yardstick flushes to the disk before it returns,
  // so the disk's own slowness is in its time too.
  report(
    `Adding one of ${extracts.length} extracts with its undo step, against writing them`,
    await timesAsLong(
      () => annotationsRequests.add({} as RequestContext, projectId, extracts[0] as NewAnnotation),
      () => writeFileSync(copy, JSON.stringify(extracts, null, 2), { flush: true }),
    ),
    'under 3 ×',
  )

  const readEach = () => {
    for (const id of interviewIds) loadTranscript(projectId, id)
  }
  const reading = await medianDuration(readEach, 3)
  // The filter is built inside the timed part, so its cost counts towards the export.
  const started = performance.now()
  const hold = await longestHold(async () => {
    const filter = exportTextFilter(projectId, { anonymised: true })
    await exportAnnotations(projectId, filter, () => true)
  })
  report(
    'Exporting all extracts with pseudonyms, against reading each interview once',
    `${((performance.now() - started) / reading).toFixed(2)} ×`,
    'under 2 ×',
  )
  report('Longest hold meanwhile', milliseconds(hold), 'under 100 ms')
}
