import { type RefObject, useLayoutEffect, useState } from 'react'
import { useSearchParams } from 'react-router'
import { type LineText, ReadingPlace } from '../coding/ReadingPlace'
import { Pause } from '../frame/saving/Pause'
import { saveStudioPosition } from '../studio/studioSession'
import { placeAsked } from './editorAddress'
import { lineId, lineOf } from './flashLine'
import type { LineDesk } from './LineDesk'
import type { OpenTranscript } from './OpenTranscript'
import type { OwnWay } from './OwnWay'

/** Pixels between the player and the row where the interview was left. */
const BELOW_PLAYER = 8
/** The same of words that an address leads to: in a long answer, their row is known only to within two others. */
const BELOW_OTHER_ROWS = 72
const PLACES = ['line', 'at', 'place']
/** Milliseconds without scrolling after which the place is kept. */
const KEEP_AFTER = 250

/** The letters of a field have no places of their own: each has its share of the line's height. */
const SHARES = 10_000
const IN_SHARES: LineText = {
  count: () => SHARES,
  box(line, { start, end }) {
    const { top, height } = line.getBoundingClientRect()
    return { top: top + (start / SHARES) * height, height: ((end - start) / SHARES) * height }
  },
  field: (line) => ({
    length: line.querySelector('textarea')?.value.length ?? 0,
    look: `${line.clientWidth} ${line.closest('section')?.getAttribute('style')}`,
  }),
}

/**
 * Opens the interview where its address leads, and keeps the place for the next visit. While it is open, the words that
 * are read stay where they are, whatever happens around them. Answers the turn that the address leads to.
 */
export function useSheetPlace(
  sheet: RefObject<HTMLElement | null>,
  { transcript }: LineDesk,
  ownWay: OwnWay,
): string | undefined {
  const [query] = useSearchParams()
  const [isLedTo] = useState(() => PLACES.some((name) => query.has(name)))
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
    let latest: { line: Element; share: number } | undefined
    const keep = () => latest && place.hasMoved && keepPlace(transcript, latest.line, latest.share)
    const pause = new Pause(keep)
    const read = (line: Element, letter: number) => {
      latest = { line, share: letter / SHARES }
      pause.extend(KEEP_AFTER)
    }
    const place = new ReadingPlace(pane, '[data-line]', read, covered, IN_SHARES)
    const leave = place.watch()
    // A window that closes takes down no screen first.
    addEventListener('pagehide', keep)
    const line = asked && lineOf(asked.segmentId)
    if (line) {
      place.show(line, asked.share * SHARES, isLedTo ? BELOW_OTHER_ROWS : BELOW_PLAYER)
      // What is being heard may be elsewhere.
      if (isLedTo) ownWay.take()
    }
    return () => {
      leave()
      removeEventListener('pagehide', keep)
      pause.cancel()
      keep()
      pane.style.removeProperty('overflow-anchor')
    }
  }, [sheet, transcript, asked, isLedTo, ownWay])
  return asked?.segmentId
}

/** The beginning of the interview has its title above it, and is no place to return to. */
function keepPlace(transcript: OpenTranscript, line: Element, share: number): void {
  const { projectId, transcriptId } = transcript
  const turn = transcript.getDocument().segments.find(({ id }) => lineId(id) === line.id)
  if (!turn) return
  const place = { line: turn.line_number, letter: Math.round(share * turn.text.length) }
  const isAtStart = place.line === 1 && place.letter === 0
  saveStudioPosition(projectId, transcriptId, { corrected: isAtStart ? null : place })
}
