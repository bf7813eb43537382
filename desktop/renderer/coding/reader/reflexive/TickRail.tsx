import { useLayoutEffect, useState } from 'react'
import type { CodeTones } from '../../../../shared/coding/codeTones'
import type { ReaderPane } from '../ReaderPane'
import { useReader } from '../useReader'
import styles from './TickRail.module.css'

/** Where in the whole interview a code stands that is pointed at, at the edge of the text. */
export function TickRail({ pane, tones }: { pane: ReaderPane; tones: CodeTones }) {
  const codeId = useReader(pane, ({ glow }) => glow?.codeId)
  const { coded } = pane.material
  const [ticks, setTicks] = useState<readonly number[]>([])
  // biome-ignore lint/correctness/useExhaustiveDependencies: coding adds and removes words.
  useLayoutEffect(() => setTicks(codeId ? ticksOf(pane, codeId) : []), [pane, codeId, coded])
  if (!codeId || ticks.length === 0) return null
  return (
    <div aria-hidden="true" className={styles.rail} style={{ color: tones.ofCode(codeId) }}>
      {ticks.map((top) => (
        <i key={top} style={{ top }} />
      ))}
    </div>
  )
}

/** Pixels from the top of the area, as if it showed all of the interview. */
function ticksOf({ area }: ReaderPane, codeId: string): number[] {
  if (!area) return []
  const { scrollTop, scrollHeight, clientHeight } = area
  const { top } = area.getBoundingClientRect()
  const words = [...area.querySelectorAll(`[data-code-ids~="${CSS.escape(codeId)}"]`)]
  const places = words.map((each) => each.getBoundingClientRect().top - top + scrollTop)
  return [
    ...new Set(places.map((place) => Math.round((place / (scrollHeight || 1)) * clientHeight))),
  ]
}
