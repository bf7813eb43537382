/*
 * Shows older charting that bears on the open cell, in folds below it. chartedCells gathers the
 * candidates, which are divided by level into interview summaries and earlier charting. For each,
 * useQuotations resolves the linked passages against the stored annotations, and Quotations draws
 * those it finds or offers to remove the link.
 */
import { Fragment } from 'react'
import { type ChartedCell, chartedCells } from '../../../shared/framework/chartedCells'
import { EMPTY_CELL } from '../../../shared/framework/frameworkChart'
import { GonePassage } from '../../coding/GonePassage'
import fields from '../../frame/controls/fields.module.css'
import { LazyFold } from '../../frame/controls/LazyFold'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotations } from '../../study/useStored'
import styles from './ChartCell.module.css'
import { RemoveLink } from './RemoveLink'
import { type CellPassages, useLinkable } from './useLinkable'

/** What was charted for the same before the interviews were grouped, or the category revised. */
export function EarlierCharting(props: CellPassages) {
  const { host, row, category } = props
  const state = useDraft(host.road.controller, (draft) => draft)
  const findQuotations = useQuotations(host.project.id)
  const charted = chartedCells(state, row, category)
  // Earlier charting is listed even without a summary, unlike the interview level below, and then
  // says that none was entered.
  const earlier = charted.filter(({ level }) => level === 'earlier')
  // Without words it is only of interest while something in it has to be mended.
  const single = charted.filter(
    (one) =>
      one.level === 'interview' &&
      (one.cell?.summary.trim() || findQuotations(one).some(({ extract }) => !extract)),
  )
  // Case ids are looked up among the transcripts here, so an id that is no interview's, or an
  // interview without a title, is called "Interview".
  const titleOf = (id: string) =>
    host.project.transcripts.find((interview) => interview.id === id)?.title || 'Interview'

  return (
    <>
      {single.length > 0 && (
        <LazyFold title="Interview-level summaries">
          {() =>
            single.map((one) => (
              <section key={one.caseId} className={styles.earlier}>
                <h4>{titleOf(one.caseId)}</h4>
                <p className={styles.words}>{one.cell?.summary}</p>
                <Quotations {...props} charted={one} />
              </section>
            ))
          }
        </LazyFold>
      )}
      {earlier.map((one) => (
        <LazyFold
          key={`${one.caseId} ${one.category.id}`}
          title={`Previous charting: ${one.category.name}${one.caseId === row.id ? '' : ` (${titleOf(one.caseId)})`}`}
        >
          {() => (
            <section className={styles.earlier}>
              <p className={styles.words}>{one.cell?.summary || 'No summary entered.'}</p>
              <Quotations {...props} charted={one} />
              <p className={fields.hint}>
                Retained separately for review. Your new summary remains your own.
              </p>
            </section>
          )}
        </LazyFold>
      ))}
    </>
  )
}

/** Finds what a cell links: no extract for one that is gone, or whose interview has left the case. */
function useQuotations(projectId: string) {
  const annotations = useAnnotations(projectId).value
  // Returns a function, so that one reading of the annotations serves any number of cells. Until
  // they have loaded it gives an empty list; otherwise each link would look broken for a moment
  // and its interview summary would be listed for mending.
  return ({ cell = EMPTY_CELL, transcriptIds }: ChartedCell) =>
    annotations
      ? cell.evidenceIds.map((id) => {
          const extract = recordIn(annotations, id)
          // An annotation may still exist while its interview is no longer among the cell's
          // transcriptIds. It then counts as gone: of two links, one to an interview inside the
          // case and one outside, only the first keeps its extract.
          const isOwn = extract && transcriptIds.includes(extract.transcript_id)
          return { id, extract: isOwn ? extract : undefined }
        })
      : []
}

/**
 * Two cells meet here. The remaining props describe the open cell and go to useLinkable, while
 * charted is the older cell whose quotations are listed.
 */
function Quotations({ charted, ...cell }: CellPassages & { charted: ChartedCell }) {
  const { host } = cell
  const draw = useLinkable(cell)
  // Names the older cell, so that RemoveLink is pointed at the place that holds the broken link
  // and not at the open cell.
  const place = { caseId: charted.caseId, categoryId: charted.category.id }
  return (
    <div>
      {useQuotations(host.project.id)(charted).map(({ id, extract }) =>
        extract ? (
          <Fragment key={id}>{draw(extract)}</Fragment>
        ) : (
          <GonePassage key={id} text="A linked quotation needs review.">
            <RemoveLink {...{ host, place, id }} />
          </GonePassage>
        ),
      )}
    </div>
  )
}
