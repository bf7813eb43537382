import type { CSSProperties, ReactNode } from 'react'
import { measureNode } from '../layout/measureHost'
import { inOrder } from '../sheets/inOrder'
import type { Box } from './cardSizes'
import styles from './fitWords.module.css'

/** The words of several cards, each to be set in a box of the same size. */
export const wordsToFit = <Item,>(
  items: readonly Item[],
  draw: (item: Item) => ReactNode,
): ReactNode => inOrder(items, (item) => <div className={styles.box}>{draw(item)}</div>)

/**
 * Which of them fit their box at a size in points. For another size or box the same words are only laid out again,
 * not drawn.
 */
export function fitWords(words: ReactNode, { width, height }: Box, pt: number): boolean[] {
  const size = { '--width': `${width}mm`, '--height': `${height}mm`, '--pt': `${pt}pt` }
  return measureNode(
    <div className={styles.words} style={size as CSSProperties}>
      {words}
    </div>,
    (host) => [...host.querySelectorAll(`.${styles.box}`)].map(fits),
  )
}

function fits(box: Element): boolean {
  const group = box.firstElementChild
  const isLow = (group?.getBoundingClientRect().height ?? 0) <= box.clientHeight + 1
  const isNarrow = (part: Element) => part.scrollWidth <= part.clientWidth + 1
  return isLow && [...box.querySelectorAll('[data-fit]')].every(isNarrow)
}
