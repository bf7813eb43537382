import { type ReactNode, useRef } from 'react'
import { useSeen } from '../frame/useSeen'
import styles from './ScaledPage.module.css'
import { PAGE_PX } from './sheets/pageSizes'

/** Pages that can be looked at: of a document, or any that a caller draws. */
export interface PageList {
  count: number
  isLandscape: (place: number) => boolean
  /** At its full size. */
  draw: (place: number) => ReactNode
}

interface ScaledPageProps {
  pages: PageList
  /** From 0. */
  place: number
  /** 1 for the size that it has on paper. */
  scale: number
}

/** A page made smaller, as it is on paper. It is drawn once somebody comes near it. */
export function ScaledPage({ pages, place, scale }: ScaledPageProps) {
  const frame = useRef<HTMLDivElement>(null)
  const isNear = useSeen(frame, '1000px')
  const { width, height } = PAGE_PX[pages.isLandscape(place) ? 'landscape' : 'portrait']
  return (
    <div
      ref={frame}
      className={styles.frame}
      style={{ width: width * scale, height: height * scale }}
    >
      {isNear && (
        <div className={styles.page} style={{ scale }}>
          {pages.draw(place)}
        </div>
      )}
    </div>
  )
}
