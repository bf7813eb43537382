import { type RefObject, useLayoutEffect, useState } from 'react'
import { useSearchParams } from 'react-router'
import { type LineText, ReadingPlace } from '../coding/ReadingPlace'
import { placeAsked } from './editorAddress'
import { lineOf } from './flashLine'
import type { LineDesk } from './LineDesk'

/** Pixels between the player and the row that an address leads to. */
const BELOW_PLAYER = 8

/** The letters of a field have no places of their own: each has its share of the line's height. */
const SHARES = 10_000
const IN_SHARES: LineText = {
  count: () => SHARES,
  box(line, { start, end }) {
    const { top, height } = line.getBoundingClientRect()
    return { top: top + (start / SHARES) * height, height: ((end - start) / SHARES) * height }
  },
}

/**
 * Opens the interview where its address leads, and keeps the words that are read where they are while the layout around
 * them changes. Answers the turn that the address leads to.
 */
export function useSheetPlace(
  sheet: RefObject<HTMLElement | null>,
  { transcript }: LineDesk,
): string | undefined {
  const [query] = useSearchParams()
  const [asked] = useState(() => {
    const { projectId, transcriptId } = transcript
    return placeAsked(query, projectId, transcriptId, transcript.getDocument().segments)
  })
  useLayoutEffect(() => {
    const pane = sheet.current?.closest('main')
    if (!pane) return
    // The browser would hold other lines.
    pane.style.overflowAnchor = 'none'
    const covered = () => Number.parseFloat(getComputedStyle(pane).scrollPaddingTop) || 0
    const place = new ReadingPlace(pane, '[data-line]', undefined, covered, IN_SHARES)
    const leave = place.watch()
    const line = asked && lineOf(asked.segmentId)
    if (line) place.show(line, asked.share * SHARES, BELOW_PLAYER)
    return () => {
      leave()
      pane.style.removeProperty('overflow-anchor')
    }
  }, [sheet, asked])
  return asked?.segmentId
}
