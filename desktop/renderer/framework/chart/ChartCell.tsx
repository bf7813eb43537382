/*
 * Draws the panel in which a single cell of the chart is written, annotated and marked as
 * reviewed. The cell and its state are read from the draft through useDraft, and edits go back
 * through cellChanges under the pair of case and category, so the panel keeps no copy of the text.
 * ChartedSummary takes the words, while EarlierCharting and SourcePassages share a single bundle
 * of props about the passages. CaseFacts adds a line on the interviews behind the case where there
 * is something to say.
 */
import { type RefObject, useRef } from 'react'
import { inUse } from '../../../shared/coding/codeCategories'
import { chartedState } from '../../../shared/framework/chartedCells'
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import { cellAt } from '../../../shared/framework/frameworkChart'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { countOf } from '../../../shared/plain/countOf'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { useFocusReturn } from '../../frame/dialogs/useFocusReturn'
import { firstClick } from '../../frame/firstClick'
import { Field } from '../../studio/Field'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { type FrameworkHost, readingOf } from '../FrameworkHost'
import styles from './ChartCell.module.css'
import { ChartedSummary } from './ChartedSummary'
import { cellChanges } from './cellChanges'
import { EarlierCharting } from './EarlierCharting'
import { SourcePassages } from './SourcePassages'

interface ChartCellProps {
  host: FrameworkHost
  row: FrameworkCaseRow
  category: FrameworkCategory
  passage: DrawPassage
  /** The field for the summary. */
  field: RefObject<HTMLTextAreaElement | null>
  /**
   * Called by the Close button and by Escape pressed anywhere within the panel, since key events
   * bubble up to the section.
   */
  onClose: () => void
  onCompare: () => void
}

/** One cell of the chart: its summary, and the passages behind it. */
export function ChartCell(props: ChartCellProps) {
  const { host, row, category, passage, field, onClose, onCompare } = props
  const { road, project } = host
  // The address under which summary, notes and review are all written. It has to name the same
  // case and category that cellAt reads below, or edits would land in another cell than the one
  // shown.
  const place = { caseId: row.id, categoryId: category.id }
  const cell = useDraft(road.controller, ({ cells }) => cellAt(cells, row.id, category.id))
  // Worked out from the whole draft rather than from the cell alone, so the selector takes the
  // draft undivided.
  const state = useDraft(road.controller, (draft) => chartedState(draft, row, category))
  // Spread into both lists of passages further down. The evidenceIds come from the cell as just
  // read, so a link added or removed in the draft reaches them at the next render.
  const passages = { host, row, category, passage, evidenceIds: cell.evidenceIds }
  const changes = cellChanges(host)
  const pane = useRef<HTMLElement>(null)
  useFocusReturn(pane)
  // The flag may be absent from a cell. Comparing with true gives aria-pressed a definite false
  // then, and lets the button send the opposite value to changes.review.
  const isReviewed = cell.reviewed === true

  return (
    <section
      ref={pane}
      aria-label="Chart cell"
      className={styles.cell}
      onKeyDown={({ key }) => key === 'Escape' && onClose()}
    >
      <header className={styles.head}>
        <div>
          <h2 className={text.twoLines}>{category.name}</h2>
          <p className={text.twoLines}>{row.name}</p>
        </div>
        <button
          type="button"
          aria-label="Close chart cell"
          className={buttons.quiet}
          onClick={onClose}
        >
          Close
        </button>
      </header>
      <CaseFacts {...{ host, row }} />
      <ChartedSummary
        ref={field}
        label="Charted summary"
        rows={7}
        caseName={row.name}
        categoryName={category.name}
        value={cell.summary}
        change={(summary) => changes.write(place, () => ({ summary }))}
      />
      <Fold title="Analytic notes">
        <Field
          hidesLabel
          label="Analytic notes"
          value={cell.notes ?? ''}
          change={(notes) => changes.write(place, () => ({ notes }))}
        />
      </Fold>
      {cell.reviewReason && <p className={styles.reason}>{cell.reviewReason}</p>}
      <div className={fields.row}>
        <span>{state}</span>
        <button
          type="button"
          aria-pressed={isReviewed}
          disabled={!cell.summary.trim()}
          className={buttons.button}
          onClick={firstClick(() => void changes.review(place, !isReviewed))}
        >
          {isReviewed ? 'Reopen review' : 'Mark reviewed'}
        </button>
      </div>
      <EarlierCharting {...passages} />
      <div>
        <button type="button" className={buttons.button} onClick={onCompare}>
          Compare this category
        </button>
      </div>
      <Fold title="Category definition">
        <p className={styles.words}>{category.definition || 'No definition added yet.'}</p>
      </Fold>
      <SourcePassages {...passages} />
      <div className={fields.row}>
        {row.transcriptIds.map((id) => (
          <button
            key={id}
            type="button"
            className={buttons.button}
            onClick={() => host.go('read', readingOf(id))}
          >
            <span className={text.twoLines}>
              Read {recordIn(project.transcripts, id)?.title || 'interview'}
            </span>
          </button>
        ))}
      </div>
      <TopControl />
    </section>
  )
}

/**
 * Gives a grouped case its number of interviews. A case that is not grouped gets the note on
 * earlier summaries, but only if some group in use is made of passages; otherwise nothing is
 * drawn.
 */
function CaseFacts({ host, row }: Pick<ChartCellProps, 'host' | 'row'>) {
  // An absent caseGroups counts as an empty list, which gives false. A group counts as soon as it
  // has an annotationIds list, even an empty one, because an empty array is truthy.
  const hasPassageCases = useDraft(host.road.controller, ({ caseGroups = [] }) =>
    inUse(caseGroups).some(({ annotationIds }) => annotationIds),
  )
  const fact = row.grouped
    ? `${countOf(row.transcriptIds.length, 'interview')} in this case`
    : hasPassageCases &&
      'Earlier whole-source summaries are retained here. Retrieved passages exclude material assigned to other cases.'
  // For an ungrouped case without passage groups fact is false, which React draws as nothing, so
  // no empty paragraph is left.
  return fact && <p className={text.small}>{fact}</p>
}
