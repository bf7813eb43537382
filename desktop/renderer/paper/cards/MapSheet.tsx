import type { ReactNode } from 'react'
import { joined } from '../document/paragraphs'
import styles from './MapSheet.module.css'

export interface SheetPlace {
  /** From 1. */
  number: number
  total: number
}

interface MapSheetProps extends SheetPlace {
  /** What is on it. */
  name: string
  isLandscape?: boolean
  /** Left at the foot. */
  foot: ReactNode
  children: ReactNode
}

/** White paper for what is made of a map. */
export const MapSheet = ({ number, total, name, isLandscape, foot, children }: MapSheetProps) => (
  <section
    className={styles.sheet}
    aria-label={`Page ${number} of ${total}: ${name}`}
    data-landscape={isLandscape ? '' : undefined}
  >
    {children}
    <footer className={styles.foot}>
      <span>{foot}</span>
      <span>{`${number} of ${total}`}</span>
    </footer>
  </section>
)

/** What the pages of a map are about. */
export const aboutMap = (study: string, title: string, name: string): string =>
  joined(study, title, name)
