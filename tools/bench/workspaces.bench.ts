/*
 * Turns every extract of the large study into a reviewed content unit, then times reading that
 * workspace and saving it. The project is switched to content analysis for this and back to ipa at
 * the end, because its database row is shared. The saves form a chain: each one hands over the
 * revision that the one before returned.
 */
import { readAnalytic, saveAnalytic } from '../../desktop/main/analysis/analyticWorkspace'
import { listAnnotations } from '../../desktop/main/analysis/annotations'
import { unitSignatures } from '../../desktop/main/analysis/unitSignatures'
import { analyticPath } from '../../desktop/main/store/analysisFolder'
import { getDb } from '../../desktop/main/store/database'
import { writeJson } from '../../desktop/main/store/jsonFiles'
import { newAnalyticCategory } from '../../desktop/shared/analyticCategories'
import type { AnalyticState } from '../../desktop/shared/analyticState'
import { byId } from '../../desktop/shared/byId'
import { EMPTY_CONTENT_UNIT } from '../../desktop/shared/contentUnits'
import { mapValues } from '../../desktop/shared/mapValues'
import type { MethodType } from '../../desktop/shared/methodTypes'
import { largeStudy } from './largeStudy'
import { medianDuration, milliseconds, report } from './report'

export default async function measureWorkspaces(): Promise<void> {
  const { projectId } = largeStudy()
  setMethod(projectId, 'content_analysis')
  // Changes with each save, so that the next one starts from the latest state.
  let state = reviewAll(projectId)
  const units = Object.keys(state.units).length
  report(
    `Reading a workspace with ${units} reviewed content units`,
    milliseconds(await medianDuration(() => readAnalytic(projectId))),
    'under 100 ms',
  )
  const save = (run: number) => {
    // The findings differ in each run, so no save repeats the content of the last.
    const draft = { ...state, findings: `Draft ${run}` }
    state = saveAnalytic(projectId, state.revision, draft, 'Edit findings', true)
  }
  report('Saving it', milliseconds(await medianDuration(save)), 'under 100 ms')
  setMethod(projectId, 'ipa')
}

/** The other benchmarks share the study. */
const setMethod = (projectId: string, method: MethodType) =>
  getDb().prepare('UPDATE projects SET method_type = ? WHERE id = ?').run(method, projectId)

/** Makes every extract a reviewed content unit, which reads all interviews. */
function reviewAll(projectId: string): AnalyticState {
  const extracts = byId(listAnnotations(projectId))
  const categories = Array.from({ length: 20 }, (_, index) =>
    newAnalyticCategory(`${index}`, `Category ${index}`),
  )
  // The index modulo 20 spreads the units evenly: units 0, 20 and 40 share category 0, and unit 19
  // has category 19.
  const units = [...extracts.keys()].map((id, index) => [
    id,
    { ...EMPTY_CONTENT_UNIT, categoryIds: [`${index % 20}`], reviewed: true },
  ])
  const empty = readAnalytic(projectId)
  const state: AnalyticState = { ...empty, categories, units: Object.fromEntries(units) }
  // The signatures are worked out from a state that already holds the categories and units, so
  // they can be added only in a second pass.
  const signature = unitSignatures(projectId, state, extracts)
  const reviewed = mapValues(state.units, (unit, id) => ({ ...unit, signature: signature(id) }))
  writeJson(analyticPath(projectId), { ...state, units: reviewed })
  // Reading the file back gives the state, with its revision, from which the first save sets out.
  return readAnalytic(projectId)
}
