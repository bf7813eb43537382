/*
 * Reads one cell of the draft and shows its summary, its state and the quotations linked to it.
 * Summaries charted for single interviews are offered in a fold when there are any. The draft
 * supplies the words and the stored annotations supply the quotations, so a link is checked
 * against both the annotations and the case before it is drawn through passage. The card changes
 * nothing itself; editing is left to onEdit.
 */
import { Fragment } from 'react'
import { chartedCells } from '../../../shared/framework/chartedCells'
import {
  type FrameworkCaseRow,
  frameworkCaseIncludes,
  frameworkCellState,
} from '../../../shared/framework/frameworkCases'
import { cellAt } from '../../../shared/framework/frameworkChart'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { countOf } from '../../../shared/plain/countOf'
import { GonePassage } from '../../coding/GonePassage'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import { LazyFold } from '../../frame/controls/LazyFold'
import text from '../../frame/controls/text.module.css'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotations } from '../../study/useStored'
import type { FrameworkHost } from '../FrameworkHost'
import styles from './ComparisonCard.module.css'

interface ComparisonCardProps {
  host: FrameworkHost
  title: string
  row: FrameworkCaseRow
  category: FrameworkCategory
  passage: DrawPassage
  /** None for a cell that has left the chart. */
  onEdit?: () => void
}

/** What is charted for one case in one category, to be read beside others. */
export function ComparisonCard(props: ComparisonCardProps) {
  const { host, title, row, category, passage, onEdit } = props
  const { road, project } = host
  // Taken from the draft, so words just written in the chart show up here as well.
  const cells = useDraft(road.controller, (draft) => draft.cells)
  const annotations = useAnnotations(project.id).value
  const cell = cellAt(cells, row.id, category.id)
  // Keeps interview-level entries with real words only. A summary of nothing but spaces trims to
  // an empty string and drops out, as does an entry without a cell, and with none left the fold is
  // not drawn.
  const single = chartedCells({ cells, categories: [] }, row, category).filter(
    (charted) => charted.level === 'interview' && charted.cell?.summary.trim(),
  )
  return (
    <article aria-label={title} className={styles.card}>
      <header>
        <h3 title={title} className={text.twoLines}>
          {title}
        </h3>
        <p className={text.small}>
          {frameworkCellState(cell)}
          {row.grouped && ` · ${countOf(row.transcriptIds.length, 'interview')}`}
        </p>
      </header>
      {cell.summary.trim() ? (
        <p className={styles.summary}>{cell.summary}</p>
      ) : (
        <p className={text.quiet}>No case summary charted yet.</p>
      )}
      {single.length > 0 && (
        <LazyFold title="Interview-level summaries">
          {() =>
            single.map(({ caseId, cell }) => (
              <section key={caseId} className={styles.single}>
                <h4>{recordIn(project.transcripts, caseId)?.title || 'Interview'}</h4>
                <p className={styles.summary}>{cell?.summary}</p>
              </section>
            ))
          }
        </LazyFold>
      )}
      <div>
        {annotations &&
          cell.evidenceIds.map((id) => {
            // Runs only once the annotations are there; before that every link would look
            // unavailable.
            const extract = recordIn(annotations, id)
            // A passage that still exists but no longer belongs to this case is treated like a
            // deleted one: the notice takes its place and the quotation is not shown. The link
            // itself stays in the cell.
            return extract && frameworkCaseIncludes(row, extract) ? (
              <Fragment key={id}>{passage(id)}</Fragment>
            ) : (
              <GonePassage key={id} text="A linked quotation is unavailable. Review this cell." />
            )
          })}
      </div>
      {onEdit && (
        <button type="button" className={buttons.quiet} onClick={onEdit}>
          Edit summary
        </button>
      )}
    </article>
  )
}
