import type { Annotation } from '../../../shared/coding/annotations'
import { firstClick } from '../../frame/firstClick'
import styles from './Star.module.css'
import type { Mark } from './useMarks'

/** Marks a quotation as a favourite. Among favourites alone, its row goes with the mark. */
export function Star({ quotation, mark }: { quotation: Annotation; mark: Mark }) {
  const isFavourite = quotation.flags.favorite
  const name = isFavourite ? 'Remove from favourites' : 'Mark as a favourite'
  return (
    <button
      type="button"
      title={name}
      aria-label={name}
      data-favourite={isFavourite}
      className={styles.star}
      onClick={firstClick(() => mark(quotation.id, { flags: { favorite: !isFavourite } }))}
    >
      {isFavourite ? '★' : '☆'}
    </button>
  )
}
