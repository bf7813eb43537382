import { type CSSProperties, useRef } from 'react'
import { pressRowKey } from '../frame/menus/pressMenuKey'
import type { AudioMark } from './audioMarks'
import styles from './BarPoints.module.css'
import { clockTime } from './clockTime'
import type { MarkGroup } from './groupAudioMarks'
import { tickNearness, tickRadius } from './tickMotion'
import { type Playhead, usePlayhead } from './usePlayhead'

/** The colours of a tick, in the order of its marks. */
function stitchColours({ marks }: MarkGroup, most = 3): string[] {
  const colours = marks.flatMap(({ colours, marker }: AudioMark) =>
    colours?.length ? colours : [marker],
  )
  return [...new Set(colours)].slice(0, most)
}

const KINDS = { statement: 'Statement', extract: 'Coded passage' }

function nameOf({ marks, time }: MarkGroup): string {
  const [first] = marks
  const what =
    marks.length === 1
      ? `${KINDS[first.kind]} at ${clockTime(time)}: “${first.quote}”`
      : `${marks.length} passages around ${clockTime(time)}`
  return `${what}. Play from here.`
}

interface MarkTicksProps {
  head: Playhead
  /** Shows the colours of all the codes. */
  stitched: boolean
  groups: readonly MarkGroup[]
  /** The one whose card is open. */
  shown: MarkGroup | undefined
  onShow: (group: MarkGroup) => void
  onLeave: () => void
  onPlay: (group: MarkGroup) => void
}

/** One tick for each group of marks, which feels the play head come by. */
export function MarkTicks(props: MarkTicksProps) {
  const { head, stitched, groups, shown, onShow, onLeave, onPlay } = props
  const list = useRef<HTMLDivElement>(null)
  usePlayhead(head, groups, (time) => {
    const progress = Math.min(1, time / head.duration)
    const radius = tickRadius(list.current?.clientWidth ?? 0)
    for (const [index, { at }] of groups.entries()) {
      const tick = list.current?.children[index] as HTMLElement
      tick.style.setProperty('--near', tickNearness(at, progress, radius).toFixed(3))
      tick.toggleAttribute('data-passed', at < progress)
    }
  })
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys go from one button inside to the next.
    <div ref={list} className={styles.points} onKeyDown={pressRowKey}>
      {groups.map((group, index) => (
        <button
          key={group.id}
          type="button"
          className={styles.tick}
          style={{ left: `${group.at * 100}%`, '--marker': group.marks[0].marker } as CSSProperties}
          tabIndex={index ? -1 : 0}
          aria-label={nameOf(group)}
          data-count={Math.min(4, group.marks.length)}
          data-shown={group === shown || undefined}
          onPointerEnter={() => onShow(group)}
          onPointerLeave={onLeave}
          onFocus={() => onShow(group)}
          onBlur={onLeave}
          onClick={() => onPlay(group)}
        >
          {stitchColours(group, stitched ? 3 : 1).map((colour) => (
            <span key={colour} style={{ background: colour }} />
          ))}
        </button>
      ))}
    </div>
  )
}
