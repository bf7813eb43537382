import type { CSSProperties, ReactNode } from 'react'
import type { PaperDocument } from '../document/documentModel'
import styles from './sheet.module.css'

interface SheetProps {
  document: Pick<PaperDocument, 'face' | 'size' | 'orientation' | 'plain'>
  /** Its place among all pages; none for one that only measures. */
  place?: { number: number; total: number }
  children: ReactNode
}

/** White paper in the face and size of its document. */
export function Sheet({ document, place, children }: SheetProps) {
  const { face, size, orientation, plain } = document
  return (
    <section
      className={`${styles.sheet} ${orientation === 'landscape' ? styles.landscape : ''}`}
      style={{ '--face': face, '--size': `${size}pt` } as CSSProperties}
      aria-label={place && `Page ${place.number} of ${place.total}`}
      data-paper-page={place?.number}
      data-paper-plain={plain || undefined}
    >
      {children}
    </section>
  )
}
