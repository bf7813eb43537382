/*
 * Draws one side of a comparison, both in the picker and on the desk. An incident is left wholly
 * to `quote`, while a category is looked up in the material at each render and so shows its
 * present wording, not that of the day it was compared.
 */
import { Fragment } from 'react'
import type { ComparisonSide } from '../../../../shared/analytic/groundedComparisons'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import { LazyFold } from '../../../frame/controls/LazyFold'
import text from '../../../frame/controls/text.module.css'
import styles from './ItemMaterial.module.css'
import type { GroundedMaterial } from './useGroundedMaterial'

interface ItemMaterialProps {
  item: ComparisonSide
  material: GroundedMaterial
  quote: DrawPassage
  openCategory: (categoryId: string) => void
}

/** What was said in an incident, or all that a category has come to. */
export function ItemMaterial({ item, material, quote, openCategory }: ItemMaterialProps) {
  if (item.kind === 'incident') return quote(item.id)
  const category = material.category(item.id)
  // The comparison holds only an id, so its category may not be found. The message takes the place
  // of this side alone, and the rest of the desk stays usable.
  if (!category) {
    return <Failure error="This category is unavailable. Your comparison memo has been kept." />
  }
  // The quotations are passed to `LazyFold` as a function, so they are drawn only when it asks for
  // them.
  const { id, name, archived, definition, properties, dimensions, evidenceIds } = category
  return (
    <div className={styles.category}>
      <small className={text.small}>{archived ? 'Archived category' : 'Current category'}</small>
      <h4 className={styles.name}>{name}</h4>
      <p>{definition || 'No definition written yet.'}</p>
      {properties && <Aspect name="Properties" words={properties} />}
      {dimensions && <Aspect name="Dimensions and variation" words={dimensions} />}
      <button type="button" className={buttons.button} onClick={() => openCategory(id)}>
        Open category
      </button>
      {evidenceIds.length > 0 ? (
        <LazyFold title={`Chosen quotations (${evidenceIds.length})`}>
          {() => evidenceIds.map((id) => <Fragment key={id}>{quote(id)}</Fragment>)}
        </LazyFold>
      ) : (
        <p className={text.small}>No quotations chosen for this category yet.</p>
      )}
    </div>
  )
}

/**
 * Used only where there are words, so an empty aspect leaves no bare heading.
 */
const Aspect = ({ name, words }: { name: string; words: string }) => (
  <div>
    <h5>{name}</h5>
    <p>{words}</p>
  </div>
)
