/*
 * Times the first opening, the later readings and the savings of a content analysis in which each
 * extract of the large study is a reviewed unit. The workspace is written straight to its file
 * twice: unsigned for the opening, then with a signature in each unit for the rest. The method is
 * switched before the first read and set to another at the end, so the steps depend on their
 * order.
 */
import {
  openAnalytic,
  readAnalytic,
  saveAnalytic,
} from '../../desktop/main/analysis/analytic/analyticWorkspace'
import { unitSignatures } from '../../desktop/main/analysis/analytic/unitSignatures'
import { extractsById } from '../../desktop/main/analysis/coding/extractsById'
import { getDb } from '../../desktop/main/store/database'
import { writeJson } from '../../desktop/main/store/jsonFiles'
import { newAnalyticCategory } from '../../desktop/shared/analytic/analyticCategories'
import type { AnalyticState } from '../../desktop/shared/analytic/analyticState'
import { EMPTY_CONTENT_UNIT } from '../../desktop/shared/analytic/contentUnits'
import { mapValues } from '../../desktop/shared/plain/mapValues'
import type { MethodType } from '../../desktop/shared/study/methodTypes'
import { analyticPath } from '../../desktop/testing/workspacePaths'
import { largeStudy } from './largeStudy'
import { longestHold, medianDuration, milliseconds, report } from './report'

export default async function measureAnalytic(): Promise<void> {
  const { projectId } = largeStudy()
  setMethod(projectId, 'content_analysis')
  const reviewed = withUnits(readAnalytic(projectId), [...extractsById(projectId).keys()])
  writeJson(analyticPath(projectId), reviewed)
  const hold = await longestHold(() => openAnalytic(projectId))
  report('Longest hold while a content analysis is first read', milliseconds(hold), 'under 100 ms')

  // This write replaces whatever the opening left on disk, so the readings below start from units
  // that carry signatures computed from the same state and extracts.
  const signature = unitSignatures(projectId, reviewed, extractsById(projectId))
  const units = mapValues(reviewed.units, (unit, id) => ({ ...unit, signature: signature(id) }))
  writeJson(analyticPath(projectId), { ...reviewed, units })
  const reading = await medianDuration(() => readAnalytic(projectId))
  const count = Object.keys(units).length
  report(`Reading it again, with ${count} reviewed units`, milliseconds(reading), 'under 100 ms')

  let state = readAnalytic(projectId)
  // Passes on the revision that the save before it returned, so the runs form a chain. The run
  // number in the findings makes each draft differ from the last.
  const save = (run: number) => {
    const draft = { ...state, findings: `${run}` }
    state = saveAnalytic(projectId, state.revision, draft, 'Write', true)
  }
  report('Saving it', milliseconds(await medianDuration(save)), 'under 100 ms')
  setMethod(projectId, 'ipa')
}

/** For a while: the other benchmarks share the study. */
const setMethod = (projectId: string, method: MethodType) =>
  getDb().prepare('UPDATE projects SET method_type = ? WHERE id = ?').run(method, projectId)

function withUnits(state: AnalyticState, extractIds: readonly string[]): AnalyticState {
  const categories = Array.from({ length: 20 }, (_, index) =>
    newAnalyticCategory(`${index}`, `Category ${index}`),
  )
  // Deals the extracts out over the 20 categories by position: extract 0 and extract 20 both go to
  // category "0", extract 47 to "7". The ids must match those given to the categories above.
  const units = extractIds.map((id, index) => [
    id,
    { ...EMPTY_CONTENT_UNIT, categoryIds: [`${index % 20}`], reviewed: true },
  ])
  return { ...state, categories, units: Object.fromEntries(units) }
}
