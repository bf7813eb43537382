import { type CSSProperties, type RefObject, useLayoutEffect, useState } from 'react'
import { clamp } from '../../../shared/plain/clamp'
import { turnElement } from '../showTurn'
import { WORDS } from '../table/useReadPlace'
import { arriveAt } from './arriveAt'
import styles from './FamilyTicks.module.css'

export interface FamilyLine {
  line: number
  /** Of its statements that belong to the theme. */
  keys: readonly string[]
}

interface FamilyTicksProps {
  pane: RefObject<HTMLElement | null>
  lines: readonly FamilyLine[]
  transcriptId: string
  hue: string
  /** The name of the personal theme. */
  family: string
  /** Changes with whatever moves the turns. */
  layout: string
}

/** Pixels of a turn's head that stand for it. */
const HEAD = 48

/** Where in the interview the statements of a personal theme are, at the edge of the text. */
export function FamilyTicks(props: FamilyTicksProps) {
  const { pane, lines, transcriptId, hue, family, layout } = props
  const [places, setPlaces] = useState<(FamilyLine & { at: string })[]>([])
  // biome-ignore lint/correctness/useExhaustiveDependencies: the turns move with the layout.
  useLayoutEffect(() => {
    const { current: area } = pane
    const text = area?.firstElementChild
    if (!area || !text) return
    const place = () =>
      setPlaces(
        lines.flatMap((each) => {
          const turn = turnElement(transcriptId, each.line)?.getBoundingClientRect()
          if (!turn) return []
          const from = turn.top - area.getBoundingClientRect().top + area.scrollTop
          const share = (from + Math.min(turn.height, HEAD) / 2) / Math.max(1, area.scrollHeight)
          return { ...each, at: `${(100 * clamp(share, 0, 1)).toFixed(3)}%` }
        }),
      )
    place()
    const observer = new ResizeObserver(place)
    for (const part of [area, text]) observer.observe(part)
    return () => observer.disconnect()
  }, [pane, lines, transcriptId, layout])
  if (places.length === 0) return null
  return (
    <div aria-hidden="true" className={styles.ticks} style={{ '--hue': hue } as CSSProperties}>
      {places.map(({ line, keys, at }) => (
        <button
          key={line}
          type="button"
          tabIndex={-1}
          title={`“${family}” in turn ${line}`}
          style={{ top: at }}
          onPointerDown={(event) => event.preventDefault()}
          onClick={() => {
            const words = turnElement(transcriptId, line)?.querySelector(WORDS)
            if (words) arriveAt(words, { ids: keys }, true)
          }}
        />
      ))}
    </div>
  )
}
