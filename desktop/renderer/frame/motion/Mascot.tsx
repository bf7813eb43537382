import { useRef } from 'react'
import picture from '../../../assets/kw-mascot.svg'
import styles from './Mascot.module.css'
import { springTowards } from './springTowards'
import { useProximityMotion } from './useProximityMotion'

const IMAGE_RADIUS_PX = 140
/** From this distance on, the picture has shifted as far as it goes. */
const IMAGE_SATURATION_PX = 100
const IMAGE_MAX_SHIFT_PX = 1.4

/** The nearest half pixel. */
const roundHalf = (value: number): number => Math.round(value * 2) / 2

/** The listener who welcomes people, and turns a little towards a pointer that comes near. */
export function Mascot() {
  const image = useRef<HTMLImageElement>(null)
  const offset = useRef([0, 0])
  useProximityMotion(image, IMAGE_RADIUS_PX, ({ inside, t, ux, uy, passed, still }) => {
    const distance = (1 - t) * IMAGE_RADIUS_PX
    const shift = inside ? IMAGE_MAX_SHIFT_PX * Math.min(1, distance / IMAGE_SATURATION_PX) : 0
    const [x = 0, y = 0] = offset.current
    const next = still
      ? [0, 0]
      : [springTowards(x, shift * ux, passed), springTowards(y, shift * uy, passed)]
    offset.current = next
    for (const [index, name] of ['--kw-dx', '--kw-dy'].entries()) {
      image.current?.style.setProperty(name, `${roundHalf(next[index] ?? 0)}px`)
    }
  })
  return (
    <span className={styles.mascot} aria-hidden="true">
      <img ref={image} src={picture} alt="" data-kw-mascot className={styles.picture} />
    </span>
  )
}
