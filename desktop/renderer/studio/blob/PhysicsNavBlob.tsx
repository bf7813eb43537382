import { useRef } from 'react'
import styles from './PhysicsNavBlob.module.css'
import { type NavBlobProps, useBlobPhysics } from './useBlobPhysics'

/**
 * A soft bubble that drifts along a phase bar, behind its buttons: the bar is positioned and cuts off
 * what lies outside it, and its buttons are painted above. The bar works the same without it.
 */
export function PhysicsNavBlob(props: NavBlobProps) {
  const layer = useRef<SVGSVGElement>(null)
  const body = useRef<SVGPathElement>(null)
  const copy = useRef<SVGPathElement>(null)
  const highlight = useRef<SVGEllipseElement>(null)
  useBlobPhysics(props, { layer, body, copy, highlight })
  return (
    <svg ref={layer} aria-hidden="true" focusable="false" className={styles.layer}>
      <path ref={copy} className={styles.body} style={{ display: 'none' }} />
      <path ref={body} className={styles.body} />
      <ellipse ref={highlight} rx="0" ry="0" className={styles.highlight} />
    </svg>
  )
}
