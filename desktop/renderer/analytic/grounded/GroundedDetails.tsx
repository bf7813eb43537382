import { useState } from 'react'
import type { AnalyticCategory } from '../../../shared/analytic/analyticState'
import { byId } from '../../../shared/plain/byId'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import { Select } from '../../frame/controls/Select'
import text from '../../frame/controls/text.module.css'
import styles from './GroundedDetails.module.css'
import type { DevelopingTheory, Direction } from './groundedGraph'

/** What is read beside the map, if it isn't the studio's category. */
export type Chosen = { codeId: string } | { fromId: string; toId: string } | undefined

interface GroundedDetailsProps extends Ways {
  theory: DevelopingTheory
  /** A category id, or empty. */
  selected: string
  select: (categoryId: string) => void
  chosen: Chosen
  choose: (chosen: Chosen) => void
}

/** Where one can go on from here. */
export interface Ways {
  /** To the memo of a "category:…" or "relationship:…". */
  openMemo: (key: string) => void
  compare: (leftId: string, rightId: string) => void
}

/** What is chosen on the map, to be read beside it. */
export function GroundedDetails(props: GroundedDetailsProps) {
  const { theory, selected, select, chosen, choose } = props
  const { categories, directions, codes } = theory
  const direction =
    chosen &&
    'fromId' in chosen &&
    directions.find(({ fromId, toId }) => fromId === chosen.fromId && toId === chosen.toId)
  if (direction) return <RelationDetails {...props} direction={direction} />

  const code = chosen && 'codeId' in chosen && codes.find(({ id }) => id === chosen.codeId)
  if (code) {
    const open = (categoryId: string) => {
      choose(undefined)
      select(categoryId)
    }
    return <CodeDetails code={code} categories={categories} open={open} />
  }
  const category = categories.find(({ id }) => id === selected)
  if (category) return <CategoryDetails key={category.id} {...props} category={category} />
  return (
    <div className={styles.details}>
      <h2>The theory taking shape</h2>
      <p>
        Choose a category to read it here. Drag a code onto a category to link it, or a category
        onto another to name the relationship between them.
      </p>
    </div>
  )
}

function RelationDetails({
  theory,
  direction: { fromId, toId, relations },
  openMemo,
}: GroundedDetailsProps & { direction: Direction }) {
  const known = byId(theory.categories)
  const nameOf = (id: string) => known.get(id)?.name ?? 'Unavailable category'
  const [{ id, label, memo }, another] = relations
  return (
    <section aria-label="Relationship details" className={styles.details}>
      <h2>{`${nameOf(fromId)} — ${label} → ${nameOf(toId)}`}</h2>
      {another && <p>Another relationship runs the same way. Both are kept in the table view.</p>}
      <Memo of="relationship" id={id} memo={memo} openMemo={openMemo} />
    </section>
  )
}

interface CodeDetailsProps {
  code: DevelopingTheory['codes'][number]
  categories: readonly AnalyticCategory[]
  open: (categoryId: string) => void
}

function CodeDetails({ code, categories, open }: CodeDetailsProps) {
  const holding = categories.filter(({ codeIds }) => codeIds.includes(code.id))
  return (
    <section aria-label="Code details" className={styles.details}>
      <h2>{code.name}</h2>
      {code.short_definition && <p>{code.short_definition}</p>}
      {holding.length === 0 ? (
        <p>Drag this code onto a category to link it. Its passages stay where they were coded.</p>
      ) : (
        <>
          <h3>Categories holding this code</h3>
          <ul>
            {holding.map(({ id, name }) => (
              <li key={id}>
                <button type="button" className={buttons.button} onClick={() => open(id)}>
                  {name} <span className={text.small}>Open</span>
                </button>
              </li>
            ))}
          </ul>
        </>
      )}
    </section>
  )
}

type CategoryDetailsProps = GroundedDetailsProps & { category: AnalyticCategory }

function CategoryDetails(props: CategoryDetailsProps) {
  const { category, theory, openMemo } = props
  const { id, name, definition, properties, dimensions, codeIds, memo } = category
  const codes = byId(theory.codes)
  return (
    <section aria-label="Category details" className={styles.details}>
      <h2>{name}</h2>
      <p>{definition || 'No definition written yet.'}</p>
      {properties && <Fold title="Properties">{properties}</Fold>}
      {dimensions && <Fold title="Dimensions and variation">{dimensions}</Fold>}
      <h3>Codes in this category</h3>
      {codeIds.length === 0 ? (
        <p>Drag a code onto this category to link it.</p>
      ) : (
        <ul aria-label="Linked codes">
          {codeIds.map((codeId) => (
            <li key={codeId}>{codes.get(codeId)?.name ?? 'Unavailable code'}</li>
          ))}
        </ul>
      )}
      <Memo of="category" id={id} memo={memo} openMemo={openMemo} />
      <Compare {...props} />
    </section>
  )
}

interface MemoProps {
  of: 'category' | 'relationship'
  id: string
  memo: string
  openMemo: Ways['openMemo']
}

const Memo = ({ of, id, memo, openMemo }: MemoProps) => (
  <>
    <h3>Memo</h3>
    <p className={styles.written}>{memo.trim() ? memo : `No memo on this ${of} yet.`}</p>
    <button type="button" className={buttons.button} onClick={() => openMemo(`${of}:${id}`)}>
      {memo.trim() ? 'Open in memos' : 'Write in memos'}
    </button>
  </>
)

function Compare({ category, theory, compare }: CategoryDetailsProps) {
  const [second, setSecond] = useState('')
  return (
    <>
      <h3>Compare with another category</h3>
      <p aria-hidden="true">Compare with</p>
      <Select
        aria-label="Second category"
        value={second}
        onChange={({ target }) => setSecond(target.value)}
      >
        <option value="">Choose a category</option>
        {theory.categories
          .filter(({ id }) => id !== category.id)
          .map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
      </Select>
      <button
        type="button"
        className={buttons.button}
        disabled={!second}
        onClick={() => compare(category.id, second)}
      >
        Compare these two
      </button>
    </>
  )
}
