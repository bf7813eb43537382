import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import {
  emptyPosition,
  loadStudioSession,
  type StudioPosition,
  saveStudioPosition,
} from '../../studio/studioSession'
import { textRange } from '../../transcript/textRange'
import { ReadingPlace } from '../ReadingPlace'
import { SHOWN_WORDS, turnOfWords, wordsOf } from './drawnTurns'
import { goTo } from './goTo'
import type { ReaderJump } from './ReaderHost'
import type { ReaderPane } from './ReaderPane'
import type { ReaderProps } from './ReaderProps'
import { useReader } from './useReader'

/** Milliseconds without scrolling after which the place is kept. */
const KEEP_AFTER = 250
/** Pixels by which the words at the top may be elsewhere: less than the name of their speaker takes. */
const SAME_PLACE = 60

/**
 * Opens the interview where the studio asks, or else where it was left, and keeps the place for the next visit. While
 * it is open, the words that are read stay where they are, whatever happens around them.
 */
export function useVisitedPlace({ pane, host, material }: ReaderProps): void {
  const { project, caseId, jump } = host
  const isLoaded = material.transcript.value !== undefined

  const followed = useRef<ReaderJump>(undefined)
  const jumpNow = useEffectEvent(() => {
    if (jump?.transcriptId !== caseId || jump === followed.current) return false
    followed.current = jump
    goTo(pane, jump)
    host.onJumped?.()
    return true
  })
  const open = useEffectEvent(() => {
    if (jumpNow()) return
    const position = loadStudioSession(project.id).positions[caseId] ?? emptyPosition
    pane.set({ picked: position.picked })
    if (position.readingTop > 0) readOnAt(pane, position)
  })

  useLayoutEffect(() => {
    if (!isLoaded || !pane.area) return
    const leave = keepPlace(pane, pane.area, (place) =>
      saveStudioPosition(project.id, caseId, place),
    )
    open()
    return leave
  }, [pane, isLoaded, project.id, caseId])

  useEffect(() => {
    if (jump && isLoaded) jumpNow()
  }, [jump, isLoaded])

  const picked = useReader(pane, (state) => state.picked)
  useEffect(() => {
    if (isLoaded) saveStudioPosition(project.id, caseId, { picked })
  }, [isLoaded, project.id, caseId, picked])
}

type Place = Pick<StudioPosition, 'readingTop' | 'top'>

/** Scrolls to the words that were read last. */
function readOnAt(pane: ReaderPane, { readingTop, top }: Place): void {
  const { area, material } = pane
  if (!area) return
  area.scrollTop = readingTop
  pane.ownWay.take()
  // In a window of another width, or in another type, the same words are further down or up.
  const turn = material.turns.find(({ line_number }) => line_number === top?.line)
  const words = turn && wordsOf(pane, turn.id)
  if (!words || !top) return
  const letter = textRange(words, { start: top.letter, end: top.letter + 1 })
  const off = letter.getBoundingClientRect().top - area.getBoundingClientRect().top
  if (Math.abs(off) > SAME_PLACE) area.scrollTop += off
}

/** Holds the words that are read in their place, and saves which they are, until the answer is called. */
function keepPlace(pane: ReaderPane, area: HTMLElement, save: (place: Place) => void): () => void {
  let timer = 0
  let latest: Place | undefined
  const keep = () => latest && save(latest)
  const place = new ReadingPlace(area, SHOWN_WORDS, (words, letter) => {
    const turn = turnOfWords(pane, words)
    pane.readTurn = turn?.id ?? ''
    const top = turn ? { line: turn.line_number, letter } : null
    latest = { readingTop: area.scrollTop, top }
    clearTimeout(timer)
    timer = window.setTimeout(keep, KEEP_AFTER)
  })
  const leave = place.watch()
  // A window that closes takes down no screen first.
  addEventListener('pagehide', keep)
  return () => {
    leave()
    removeEventListener('pagehide', keep)
    clearTimeout(timer)
    keep()
  }
}
