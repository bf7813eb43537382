import { type ComponentProps, type RefObject, useMemo } from 'react'
import type { BesideOptions } from '../frame/dialogs/placeBeside'
import { anchorAt, useTopLayer } from '../frame/dialogs/useTopLayer'
import styles from './Surface.module.css'

const BESIDE: BesideOptions = { gap: 8, tight: 'stay', margin: [16, 16] }

interface SurfaceProps extends ComponentProps<'div'> {
  ref: RefObject<HTMLDivElement | null>
  /** Where it was asked for, in window pixels. */
  at: { x: number; y: number }
}

/** A menu or panel that opens at the pointer, for words that were chosen there. */
export function Surface({ ref, at, className = '', ...props }: SurfaceProps) {
  const point = useMemo(() => anchorAt(at.x, at.y), [at.x, at.y])
  useTopLayer(true, ref, point, BESIDE)
  return (
    <div {...props} ref={ref} data-kw-annotator="" className={`${styles.surface} ${className}`} />
  )
}
