import { useLayoutEffect, useRef } from 'react'
import { drawInViewFirst } from '../../frame/drawInViewFirst'
import type { Phase } from '../../frame/timeOfDay'
import styles from './CoverPicture.module.css'
import { clothColours } from './coverParts'
import { coverSvg } from './coverSvg'

interface CoverPictureProps {
  coverId: string
  phase: Phase
  label?: string | null | undefined
  ribbon?: boolean
  /** Screen pixels. */
  width: number
}

/** A drawn board. It lies in a layer of its own, so that scrolling past it doesn't draw it again. */
export function CoverPicture({ coverId, phase, label, ribbon, width }: CoverPictureProps) {
  const picture = useRef<HTMLSpanElement>(null)

  useLayoutEffect(() => {
    const place = picture.current
    if (!place) return
    return drawInViewFirst(place, () => {
      place.innerHTML = coverSvg(coverId, phase, { label, ribbon, width })
    })
  }, [coverId, phase, label, ribbon, width])

  return (
    <span
      ref={picture}
      className={styles.picture}
      style={{ background: clothColours(coverId).ground }}
    />
  )
}
