/*
 * Sets comparison cards beside a place to write about them. useCompared settles the direction, the
 * category or case and the list of cases; from these the view makes one card for each case on the
 * page, or one for each category when a single case is read across. Differences marked on the way
 * are added to the saved comparison or, without one, to the category. Page and choice live in
 * comparing, which the bar, the paging and the differences share.
 */
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { boundPage, Paging } from '../../studio/Paging'
import { editCategory } from '../categoryChanges'
import { ComparisonBar } from './ComparisonBar'
import { ComparisonCard } from './ComparisonCard'
import styles from './ComparisonView.module.css'
import { ComparisonWriting } from './ComparisonWriting'
import { addLine, writeComparison } from './comparisonChanges'
import { Differences } from './Differences'
import { type ComparisonProps, useCompared } from './useCompared'

interface ComparisonViewProps extends ComparisonProps {
  passage: DrawPassage
}

/** Cases on a page. */
const CARDS = 10

/** Charted summaries side by side: of all cases in one category, or of one case in all of them. */
export function ComparisonView(props: ComparisonViewProps) {
  const { host, comparing, cases, passage } = props
  const { road, chart } = host
  const compared = useCompared(props)
  const { saved, direction, category, row, nameOf } = compared
  const isAcross = direction === 'case'
  // An archived category can be read only through a saved comparison. Reading one case across
  // categories needs no chosen category and passes this check.
  if (!isAcross && (!category || (category.archived && !saved))) {
    return (
      <>
        <ComparisonBar {...props} compared={compared} />
        <EmptyState
          title="Compare your charted cases"
          action={
            <button type="button" className={buttons.button} onClick={() => host.go('framework')}>
              Open the framework
            </button>
          }
        >
          Choose a category to read its summaries and evidence alongside one another.
        </EmptyState>
      </>
    )
  }

  // The remembered page may be too high once fewer cases are chosen, so it is bounded before
  // slicing. With 23 cases, page 2 takes positions 20 to 29 and gets three.
  const page = boundPage(comparing.page, compared.cases.length, CARDS)
  const side = compared.cases.slice(page * CARDS, (page + 1) * CARDS)
  // Goes by the cards on this page, not by all compared cases: the last page of 23 cases holds
  // three and is aligned, while the full pages before it are not.
  const isAligned = !isAcross && (side.length === 2 || side.length === 3)
  // Across categories there is a card for each one and no paging. The row or category may be
  // undefined here, and such a card is skipped when drawing.
  const cards = isAcross
    ? compared.categories.map((each) => ({ title: each.name, row, category: each }))
    : side.map((each) => ({ title: each.name, row: each, category }))

  // The line goes to the memo of an open saved comparison, and only otherwise to the category's
  // own comparison. With neither, nothing is written.
  function mark(line: string) {
    const label = 'Mark a difference'
    if (saved) {
      writeComparison(road, saved.id, ({ memo }) => ({ memo: addLine(memo, line) }), label)
    } else if (category) {
      // Applied to the category as it is when the edit runs, so the line is added to the current
      // words and not to those of this render.
      const add = ({ comparison }: { comparison: string }) => addLine(comparison, line)
      editCategory(road, category.id, (now) => ({ comparison: add(now) }), label)
    }
  }

  return (
    <>
      <ComparisonBar {...props} compared={compared} />
      <div data-fills="" className={styles.sides}>
        <section className={styles.reading}>
          <section
            aria-label="Cases in this category"
            // biome-ignore lint/a11y/noNoninteractiveTabindex: it is read by scrolling.
            tabIndex={0}
            data-aligned={isAligned || undefined}
            className={styles.deck}
          >
            {cards.map(
              ({ title, row, category }) =>
                row &&
                category && (
                  <ComparisonCard
                    key={`${row.id} ${category.id}`}
                    {...{ host, title, row, category, passage }}
                    onEdit={
                      cases.includes(row)
                        ? () => chart.openCell({ caseId: row.id, categoryId: category.id })
                        : undefined
                    }
                  />
                ),
            )}
          </section>
          {(isAligned || comparing.differences.length > 0) && (
            <Differences cases={isAligned ? side : []} {...{ comparing, nameOf }} onMark={mark} />
          )}
          {!isAcross && (
            <Paging
              turns="cases"
              page={page}
              total={compared.cases.length}
              size={CARDS}
              set={(page) => comparing.change({ page })}
            />
          )}
        </section>
        <ComparisonWriting {...props} compared={compared} />
      </div>
    </>
  )
}
