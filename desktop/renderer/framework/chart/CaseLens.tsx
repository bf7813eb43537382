/*
 * Shows one case as a page: each category in use gets a section with its summary to write in and
 * the passages linked to it. The outer part takes the categories from the outline and passes their
 * ids and names down, and each section then reads its own cell by case and category. Typing goes
 * through cellChanges into the draft, from which the section draws the summary again.
 */
import { Fragment, memo } from 'react'
import { chartedState } from '../../../shared/framework/chartedCells'
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import { cellAt } from '../../../shared/framework/frameworkChart'
import { countOf } from '../../../shared/plain/countOf'
import { GonePassage } from '../../coding/GonePassage'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { useDraft, useOutline } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotations } from '../../study/useStored'
import { type FrameworkHost, readingOf } from '../FrameworkHost'
import { namesInUse } from '../namesInUse'
import styles from './CaseLens.module.css'
import { ChartedSummary } from './ChartedSummary'
import { cellChanges } from './cellChanges'

interface CaseLensProps {
  host: FrameworkHost
  /**
   * Can stand for several interviews, in which case the header counts them and has one button for
   * each.
   */
  row: FrameworkCaseRow
  passage: DrawPassage
  onClose: () => void
}

/** One case read and written across the whole framework. */
export function CaseLens({ host, row, passage, onClose }: CaseLensProps) {
  const categories = useOutline(host.road.controller, namesInUse)
  return (
    <section data-fills="" aria-label={`Case: ${row.name}`} className={styles.lens}>
      <header className={styles.head}>
        <div>
          <h2>{row.name}</h2>
          <p className={text.small}>
            {countOf(categories.length, 'category', 'categories')}
            {row.grouped && ` · ${countOf(row.transcriptIds.length, 'interview')}`}
          </p>
        </div>
        <div className={fields.row}>
          {row.transcriptIds.map((id) => (
            <button
              key={id}
              type="button"
              title={recordIn(host.project.transcripts, id)?.title ?? undefined}
              className={buttons.button}
              onClick={() => host.go('read', readingOf(id))}
            >
              Read the interview
            </button>
          ))}
          <button type="button" className={buttons.button} onClick={onClose}>
            Close case
          </button>
        </div>
      </header>
      {categories.map(({ id, name }) => (
        <Category key={id} {...{ host, row, passage, id, name }} />
      ))}
      <TopControl />
    </section>
  )
}

/**
 * Closing concerns the whole case, so the sections do not get it.
 */
interface CategoryProps extends Omit<CaseLensProps, 'onClose'> {
  id: string
  name: string
}

/**
 * Memoised, so a section is drawn again from above only if a prop is a different value. That saves
 * work only while host, row and passage keep their identity between renders of the lens.
 */
const Category = memo(function Category({ host, row, passage, id, name }: CategoryProps) {
  const { road, project } = host
  // The summary and evidence are used below without a check, so cellAt has to answer with a cell
  // even for a pair that nothing was written about.
  const cell = useDraft(road.controller, ({ cells }) => cellAt(cells, row.id, id))
  // Worked out from the whole draft, not just this cell.
  const state = useDraft(road.controller, (draft) => {
    const category = recordIn(draft.categories, id)
    // The names come from a separate read, so the category is looked up again here. If it is not
    // found, the heading stands without a state.
    return category && chartedState(draft, row, category)
  })
  // Undefined until read. The evidence is left out for that time, since each linked quotation
  // would otherwise be reported as unavailable. Once read, an id without a record does get that
  // notice, so a lost link stays visible.
  const annotations = useAnnotations(project.id).value
  return (
    <section className={styles.category}>
      <header className={styles.title}>
        <h3>{name}</h3>
        <span className={text.small}>{state}</span>
      </header>
      <ChartedSummary
        label={`Charted summary: ${name}`}
        hidesLabel
        rows={4}
        caseName={row.name}
        categoryName={name}
        value={cell.summary}
        change={(summary) =>
          cellChanges(host).write({ caseId: row.id, categoryId: id }, () => ({ summary }))
        }
      />
      <div>
        {annotations &&
          cell.evidenceIds.map((evidenceId) =>
            recordIn(annotations, evidenceId) ? (
              <Fragment key={evidenceId}>
                {passage(evidenceId, undefined, 'Linked to this summary')}
              </Fragment>
            ) : (
              <GonePassage
                key={evidenceId}
                text="A linked quotation is unavailable. Open this cell in the matrix to review it."
              />
            ),
          )}
      </div>
    </section>
  )
})
