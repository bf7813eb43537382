import type { CSSProperties } from 'react'
import { pressRowKey } from '../frame/menus/pressMenuKey'
import styles from './BarPoints.module.css'
import { clockTime } from './clockTime'
import type { AudioMoment } from './PlayerVoice'

interface MomentRingsProps {
  moments: readonly AudioMoment[]
  duration: number
  colour: string
  onPlayFrom: (seconds: number) => void
}

/** The moments that the listener noted, as rings above the voice. */
export function MomentRings({ moments, duration, colour, onPlayFrom }: MomentRingsProps) {
  const inside = moments.filter(({ at }) => at >= 0 && at <= duration)
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys go from one button inside to the next.
    <div
      className={styles.points}
      style={{ '--marker': colour } as CSSProperties}
      onKeyDown={pressRowKey}
    >
      {inside.map(({ id, at, label }, index) => (
        <button
          key={id}
          type="button"
          className={styles.moment}
          style={{ left: `${(at / duration) * 100}%` }}
          tabIndex={index ? -1 : 0}
          aria-label={`A moment you noted at ${clockTime(at)}${label && `: ${label}`}. Play from here.`}
          onClick={() => onPlayFrom(at)}
        />
      ))}
    </div>
  )
}
