/*
 * Shows a table of categories with the number of units counted in each, and can split the numbers
 * into a column per interview. The draft supplies categories and decisions, the stored annotations
 * supply the passages, and both are joined to find which interview a unit comes from. Below the
 * table it tells how many coded passages still wait for review, and offers a way to them while
 * there are some.
 */
import { useMemo } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import {
  CONTENT_COUNT_CAVEAT,
  contentCountedUnits,
  contentCounts,
  contentCoverage,
} from '../../../shared/analytic/contentCounts'
import { countOf } from '../../../shared/plain/countOf'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { contentCountsKey } from '../../export/exportPreferences'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useKeptSwitch } from '../../frame/useKept'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotations } from '../../study/useStored'
import styles from './DescriptiveCounts.module.css'
import { contentUnits } from './findUnits'

interface DescriptiveCountsProps {
  road: StudioRoad<AnalyticState>
  interviews: ProjectDetail['transcripts']
  onReview: () => void
}

/** How many reviewed units each category holds. */
export function DescriptiveCounts({ road, interviews, onReview }: DescriptiveCountsProps) {
  const { projectId, controller } = road
  // The whole draft is selected because the counting functions below take the full state, not a
  // part of it.
  const state = useDraft(controller, (draft) => draft)
  const extracts = useAnnotations(projectId).value
  // Kept under a key made from the project id, so the choice in one project doesn't carry over to
  // another.
  const [byInterview, setByInterview] = useKeptSwitch(contentCountsKey(projectId), false)
  // Looks up the interview without asking for a quote, unlike the coverage grid. The cells of the
  // table then read counted rather than units, and show 0 where an interview has nothing in a
  // category.
  const coverage = useMemo(
    () => contentCoverage(state, (id) => recordIn(extracts, id)?.transcript_id),
    [state, extracts],
  )
  // These totals come from the state alone and need no extracts. An empty result replaces the
  // table with a hint.
  const counts = contentCounts(state)
  const { rows, end } = useRowsInReach(counts, 12)
  // With the switch off there are no columns, so heading and body shrink together to the category
  // and its total, and no second table layout is needed.
  const columns = byInterview ? interviews : []
  // The annotations may have no value, in which case an empty list stands in and the units come
  // from the saved decisions alone.
  const units = useMemo(() => contentUnits(extracts ?? [], state.units), [extracts, state.units])
  // A unit without a decision counts as unreviewed, and one whose source is gone doesn't count at
  // all. Of three units, one undecided, one reviewed and one without its source, this gives 1.
  // Being set aside makes no difference here: such a unit counts until it is reviewed.
  const unreviewed = units.filter(({ source, decision }) => source && !decision?.reviewed).length

  return (
    <>
      <header>
        <h2>Descriptive counts</h2>
        <p className={fields.hint}>{CONTENT_COUNT_CAVEAT}</p>
      </header>
      <label className={styles.split}>
        <input
          type="checkbox"
          checked={byInterview}
          onChange={({ target }) => setByInterview(target.checked)}
        />
        By interview
      </label>
      {byInterview && (
        <p className={fields.hint}>
          One column for each interview, so you can see whether a count comes from one voice or
          many. Exports print these columns while this is on.
        </p>
      )}
      {counts.length > 0 ? (
        <div className={styles.scroller}>
          <table className={styles.counts}>
            <thead>
              <tr>
                <th scope="col">Category</th>
                <th scope="col">Units</th>
                {columns.map(({ id, title }) => (
                  <th key={id} scope="col">
                    <span title={title ?? undefined} className={text.twoLines}>
                      {title || 'Interview'}
                    </span>
                  </th>
                ))}
              </tr>
            </thead>
            <tbody>
              {rows.map(({ category: { id, name }, count }) => (
                <tr key={id}>
                  <th scope="row">{name}</th>
                  <td>{count}</td>
                  {columns.map((interview) => (
                    <td key={interview.id}>{coverage.get(interview.id)?.get(id)?.counted ?? 0}</td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
          {end}
        </div>
      ) : (
        <p className={fields.hint}>Develop a category to count the units it places.</p>
      )}
      <p>
        {countOf(contentCountedUnits(state), 'reviewed, included unit')} in this register.{' '}
        {countOf(unreviewed, 'coded passage needs review', 'coded passages need review')}.
      </p>
      {unreviewed > 0 && (
        <div>
          <button type="button" className={buttons.button} onClick={onReview}>
            Review units
          </button>
        </div>
      )}
      <p className={fields.hint}>
        These counts close the account. They follow your sections in every export.
      </p>
    </>
  )
}
