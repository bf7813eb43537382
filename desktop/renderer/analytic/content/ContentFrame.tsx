/*
 * Shows the coding frame as an indented list of categories, where each row opens into a card. Rows
 * and counts are derived afresh from the whole draft, and code names come from the project's
 * stored codes. Which rows are open is remembered here, while the selected category belongs to the
 * caller. Editing and reviewing are not done here but handed on by category id.
 */
import { useState } from 'react'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import { contentCounts } from '../../../shared/analytic/contentCounts'
import { contentFrameRows } from '../../../shared/analytic/contentFrameRows'
import { assignedUnits, contentCategoryRules } from '../../../shared/analytic/contentUnits'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { useCodes } from '../../study/useStored'
import styles from './ContentFrame.module.css'
import { codeName } from './UnitPlacement'

interface ContentFrameProps {
  road: StudioRoad<AnalyticState>
  selected: string
  select: (categoryId: string) => void
  onEdit: (categoryId: string) => void
  onReview: (categoryId: string) => void
}

/** The categories as a tree, with what belongs in each of them. */
export function ContentFrame(props: ContentFrameProps) {
  const { road, selected, select, onEdit, onReview } = props
  // The whole draft is read because the rows and counts below are computed from the full state and
  // not from the categories alone.
  const state = useDraft(road.controller, (draft) => draft)
  const codes = useCodes(road.projectId).value
  // Gives one name for each code id, in the same order and without dropping any, which the card
  // relies on when it pairs the two lists by index.
  const codeNames = ({ codeIds }: AnalyticCategory) => codeIds.map((id) => codeName(codes, id))
  // The selected category starts open. The initial value is used only once, so a selection that
  // changes from outside later does not open its row.
  const [open, setOpen] = useState(() => new Set([selected]))
  const rows = contentFrameRows(state)
  // Keyed by category id for lookup while drawing the rows. A category absent from the counts is
  // shown as 0 by the fallback at each lookup.
  const counts = new Map(contentCounts(state).map(({ category, count }) => [category.id, count]))

  function toggle(id: string) {
    // Makes a new Set because React would skip the render if the same one were changed in place.
    // With 'a' and 'b' open, toggling 'a' leaves 'b', and toggling 'c' gives all three.
    setOpen(new Set(open.has(id) ? [...open].filter((other) => other !== id) : [...open, id]))
    // Closing a row selects its category as well, so the selection follows the last row clicked
    // and not the last one opened.
    select(id)
  }

  // Depth sets the indent at 20 pixels a level, so a row at depth 2 starts 40 pixels in. The list
  // itself stays flat in the markup. A row's own count covers reviewed, included units, while an
  // open card also gives the number assigned in all, which comes from assignedUnits.
  return (
    <section aria-label="Coding frame" className={styles.frame}>
      <header>
        <h2>Coding frame</h2>
        <span className={text.quiet}>{countOf(rows.length, 'category', 'categories')}</span>
        <p className={`${text.small} ${styles.hint}`}>
          Each category sits under the one it belongs to. Open a row to read its card, or edit it in
          the cards.
        </p>
      </header>
      {rows.length === 0 && (
        <EmptyState>Name a category in the cards to begin your frame.</EmptyState>
      )}
      <ul>
        {rows.map(({ category, depth }) => (
          <li key={category.id} style={{ marginInlineStart: depth * 20 }} className={styles.row}>
            <div className={styles.line}>
              <button
                type="button"
                aria-label={`Category card: ${category.name}`}
                aria-expanded={open.has(category.id)}
                className={styles.name}
                onClick={() => toggle(category.id)}
              >
                <Icon name="chevronDown" />
                {category.name}
              </button>
              <span className={text.small}>
                {countOf(counts.get(category.id) ?? 0, 'reviewed, included unit')}
              </span>
            </div>
            {open.has(category.id) ? (
              <Card category={category} codeNames={codeNames(category)}>
                <p className={text.small}>
                  {countOf(assignedUnits(state, category.id).length, 'unit')} assigned in all,{' '}
                  {counts.get(category.id) ?? 0} reviewed and included.
                </p>
                <div className={styles.ways}>
                  <button
                    type="button"
                    className={buttons.button}
                    onClick={() => onEdit(category.id)}
                  >
                    Edit in cards
                  </button>
                  <button
                    type="button"
                    className={buttons.button}
                    onClick={() => onReview(category.id)}
                  >
                    Review units in this category
                  </button>
                </div>
              </Card>
            ) : (
              <div className={styles.closed}>
                <p>
                  {contentCategoryRules(category)
                    .map((rule) => rule.join(': '))
                    .join(' · ')}
                </p>
                <p>{codeNames(category).join(' · ') || 'No codes yet'}</p>
              </div>
            )}
          </li>
        ))}
      </ul>
    </section>
  )
}

interface CardProps {
  category: AnalyticCategory
  /**
   * Must match category.codeIds in length and order, since the name at index 1 is shown for the
   * second id.
   */
  codeNames: readonly string[]
  children: React.ReactNode
}

/**
 * Shows the category's rules in full, followed by whatever the row passes in as children. Code ids
 * serve as list keys because two codes could carry the same name, and React needs keys that
 * differ.
 */
const Card = ({ category, codeNames, children }: CardProps) => (
  <div className={styles.card}>
    <p className={styles.definition}>{category.definition.trim() || 'No definition yet'}</p>
    <dl>
      {contentCategoryRules(category).map(([heading, rule]) => (
        <div key={heading}>
          <dt>{heading}</dt>
          <dd>{rule}</dd>
        </div>
      ))}
    </dl>
    {codeNames.length > 0 ? (
      <ul className={styles.codes}>
        {category.codeIds.map((id, index) => (
          <li key={id}>{codeNames[index]}</li>
        ))}
      </ul>
    ) : (
      <p className={text.small}>No codes feed this category yet.</p>
    )}
    {children}
  </div>
)
