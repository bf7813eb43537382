/*
 * Times the first opening, the reading and the saving of a framework with its whole chart marked
 * as reviewed. The marks are written straight to the file, so the opening already meets them, and
 * a first save then gives the revision from which the timed saves go on.
 */
import {
  openFramework,
  readFramework,
  saveFramework,
} from '../../desktop/main/analysis/framework/frameworkWorkspace'
import { writeJson } from '../../desktop/main/store/jsonFiles'
import { mapValues } from '../../desktop/shared/plain/mapValues'
import { frameworkPath } from '../../desktop/testing/workspacePaths'
import { makeStudy } from '../study/makeStudy'
import { largeStudy } from './largeStudy'
import { longestHold, medianDuration, milliseconds, report } from './report'

/** Every cell of the chart counts as reviewed, so that each is proved again by every read and save. */
export default async function measureFramework(): Promise<void> {
  // Called for its effect alone; the study measured here is made on the next line.
  largeStudy()
  const { projectId } = makeStudy({ method: 'framework', steps: 0 })
  const state = readFramework(projectId)
  const cells = mapValues(state.cells, (row) =>
    mapValues(row, (cell) => ({ ...cell, reviewed: true })),
  )
  writeJson(frameworkPath(projectId), { ...state, cells })
  const hold = await longestHold(() => openFramework(projectId))
  report('Longest hold while a framework is first read', milliseconds(hold), 'under 100 ms')
  let saved = saveFramework(projectId, state.revision, { ...state, cells }, 'Review')
  // Keeps the answer of each save, as the next one needs its revision. The run number changes the
  // findings, so no draft equals the one before.
  const write = (run: number) => {
    saved = saveFramework(
      projectId,
      saved.revision,
      { ...saved, findings: `${run}` },
      'Write',
      true,
    )
  }
  const reading = await medianDuration(() => readFramework(projectId))
  report('Reading a framework of 100 reviewed cases', milliseconds(reading), 'under 100 ms')
  report('Saving it', milliseconds(await medianDuration(write)), 'under 100 ms')
}
