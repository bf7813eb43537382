import { type CSSProperties, memo, startTransition, useEffect, useState } from 'react'
import type { LineDesk } from './LineDesk'
import {
  READING_FONTS,
  READING_PRESETS,
  type ReadingFont,
  type ReadingPreset,
} from './readingTypography'
import styles from './Sheet.module.css'
import { TurnLine } from './TurnLine'
import { useHeardTurn } from './useHeardTurn'
import { useTurnOrder } from './useTurns'

interface SheetProps {
  desk: LineDesk
  src: string | undefined
  size: ReadingPreset
  font: ReadingFont
  showsPseudonyms: boolean
}

/** The interview as it is read and corrected. */
export const Sheet = memo(function Sheet(props: SheetProps) {
  const { desk, src, showsPseudonyms } = props
  const order = useTurnOrder(desk.transcript)
  const heard = useHeardTurn(desk.transcript, src)
  const drawn = useDrawnInTurn(order.length)
  const { size, leading } = READING_PRESETS[props.size]
  const typography = {
    '--reading-size': `${size}px`,
    '--reading-leading': leading,
    '--reading-face': READING_FONTS[props.font].face,
  } as CSSProperties
  return (
    <ol className={styles.sheet} aria-label="Transcript" style={typography}>
      {order.slice(0, drawn).map((segmentId, index) => (
        <TurnLine
          key={segmentId}
          desk={desk}
          segmentId={segmentId}
          isFirst={index === 0}
          isCurrent={segmentId === heard.id}
          isPlaying={segmentId === heard.id && heard.playing}
          src={src}
          showsPseudonyms={showsPseudonyms}
        />
      ))}
    </ol>
  )
})

/** More lines than fit in a window, and how many follow at once when those are painted. */
const FIRST = 20
const MORE = 100

function useDrawnInTurn(all: number): number {
  const [drawn, setDrawn] = useState(FIRST)
  useEffect(() => {
    if (drawn < all) startTransition(() => setDrawn(drawn + MORE))
  }, [drawn, all])
  return drawn
}
