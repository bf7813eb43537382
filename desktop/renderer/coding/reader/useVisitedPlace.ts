import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { emptyPosition, loadStudioSession, saveStudioPosition } from '../../studio/studioSession'
import { ReadingPlace } from '../ReadingPlace'
import { goTo, rowOf, SHOWN_WORDS, turnOfWords } from './goTo'
import type { ReaderJump } from './ReaderHost'
import type { ReaderProps } from './ReaderProps'
import { useReader } from './useReader'

/** Milliseconds without scrolling after which the place is kept. */
const KEEP_AFTER = 250

/**
 * Opens the interview where the studio asks, or else where it was left, and keeps the place for the next visit. While
 * it is open, the words that are read stay where they are, whatever happens around them.
 */
export function useVisitedPlace(
  { pane, host, material }: ReaderProps,
  area: RefObject<HTMLElement | null>,
): void {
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
    if (!area.current || jumpNow()) return
    const { readingTop, line, picked } =
      loadStudioSession(project.id).positions[caseId] ?? emptyPosition
    pane.set({ picked })
    if (readingTop === 0) return
    area.current.scrollTop = readingTop
    pane.ownWay.take()
    // In a window of another width, the same words are further down or up.
    const turn = material.turns.find(({ line_number }) => line_number === line)
    const row = turn && rowOf(pane, turn.id)
    const top = area.current.getBoundingClientRect().top
    const { top: start = top, bottom: end = top + 1 } = row?.getBoundingClientRect() ?? {}
    if (start > top || end < top) area.current.scrollTop += start - top
  })

  useLayoutEffect(() => {
    if (!isLoaded || !area.current) return
    pane.area = area.current
    open()
    let timer = 0
    let latest: { readingTop: number; line: number | null } | undefined
    const keep = () => latest && saveStudioPosition(project.id, caseId, latest)
    const place = new ReadingPlace(area.current, SHOWN_WORDS, (words) => {
      const turn = turnOfWords(pane, words)
      pane.readTurn = turn?.id ?? ''
      latest = { readingTop: pane.area?.scrollTop ?? 0, line: turn?.line_number ?? null }
      clearTimeout(timer)
      timer = window.setTimeout(keep, KEEP_AFTER)
    })
    const leave = place.watch()
    return () => {
      leave()
      clearTimeout(timer)
      keep()
      pane.area = null
    }
  }, [pane, area, isLoaded, project.id, caseId])

  useEffect(() => {
    if (jump && isLoaded) jumpNow()
  }, [jump, isLoaded])

  const picked = useReader(pane, (state) => state.picked)
  useEffect(() => {
    if (isLoaded) saveStudioPosition(project.id, caseId, { picked })
  }, [isLoaded, project.id, caseId, picked])
}
