/*
 * Shows the coded passages of one case that bear on one category, and under them a notice for each
 * linked id that the case no longer has a passage for. Stored annotations are narrowed first to
 * the case, then to what is linked or suitably coded, and the rows in reach are handed to the
 * drawing function from useLinkable. The one state held here is whether every code counts or only
 * those of the category.
 */
import { Fragment, memo, useMemo, useState } from 'react'
import { frameworkCaseIncludes } from '../../../shared/framework/frameworkCases'
import { byId } from '../../../shared/plain/byId'
import { GonePassage } from '../../coding/GonePassage'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useAnnotations } from '../../study/useStored'
import styles from './ChartCell.module.css'
import { RemoveLink } from './RemoveLink'
import { type CellPassages, useLinkable } from './useLinkable'

/** What the case has for the category, to be linked to the summary. */
export const SourcePassages = memo(function SourcePassages(props: CellPassages) {
  const { host, row, category, evidenceIds } = props
  const annotations = useAnnotations(host.project.id).value
  const [showsAll, setShowsAll] = useState(false)
  // Stays undefined until the annotations are there, which keeps "not loaded" apart from "none":
  // neither the hint nor the notices of gone quotations appear too early.
  const own = useMemo(
    () => annotations?.filter((extract) => frameworkCaseIncludes(row, extract)),
    [annotations, row],
  )
  // A linked passage stays listed whatever its codes. With showsAll any code will do, but an
  // unlinked passage without codes is still left out.
  const found = useMemo(
    () =>
      own?.filter(
        ({ id, code_ids }) =>
          evidenceIds.includes(id) ||
          code_ids.some((codeId) => showsAll || category.codeIds.includes(codeId)),
      ) ?? [],
    [own, evidenceIds, showsAll, category.codeIds],
  )
  const ownIds = useMemo(() => byId(own), [own])
  // Measured against all passages of the case, not the filtered list, so a passage hidden by the
  // code filter is not called gone. With links a and b and only a in the case, this is [b].
  const gone = own ? evidenceIds.filter((id) => !ownIds.has(id)) : []
  const { rows, end } = useRowsInReach(found)
  const draw = useLinkable(props)

  return (
    <section className={styles.sources}>
      <header className={styles.title}>
        <h3>
          Source passages <span className={text.quiet}>{found.length}</span>
        </h3>
        <button
          type="button"
          aria-pressed={showsAll}
          className={buttons.quiet}
          onClick={() => setShowsAll(!showsAll)}
        >
          {showsAll ? 'Category codes' : 'All coded passages'}
        </button>
      </header>
      <div>
        {rows.map((extract) => (
          <Fragment key={extract.id}>{draw(extract)}</Fragment>
        ))}
      </div>
      {end}
      {own && found.length === 0 && (
        <p className={fields.hint}>
          No coded passages for this category yet. Read an interview or browse its other coded
          passages.
        </p>
      )}
      {gone.map((id) => (
        <GonePassage key={id} text="A linked quotation is unavailable.">
          <RemoveLink host={host} place={{ caseId: row.id, categoryId: category.id }} id={id} />
        </GonePassage>
      ))}
    </section>
  )
})
