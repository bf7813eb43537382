import { type RefObject, useEffect, useEffectEvent, useLayoutEffect } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { resolveStatementSpan, type StatementSpan } from '../../../shared/coding/statementSpan'
import { turnFinder } from '../../../shared/coding/turnFinder'
import { ReadingPlace, showWords } from '../../coding/ReadingPlace'
import type { StudioPosition } from '../../studio/studioSession'
import { recordIn } from '../../study/recordIn'
import { textRange } from '../../transcript/textRange'
import type { Interview } from '../Interview'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { turnElement } from '../showTurn'
import type { OpenInterview } from '../useInterview'

/** Finds the elements that hold what was said in a turn, and nothing else. */
export const WORDS = '[data-find-text]'

/** What was said in the turn whose row something is in. With the focus there, the keys for that turn work. */
export const wordsBeside = (part: Element | null) =>
  part?.closest('tr')?.querySelector<HTMLElement>(WORDS)

/** Milliseconds at most between a move and its being kept. */
const KEEP_AFTER = 150

/** How much of an area its own head covers. */
export const coveredIn = (area: Element): number => area.querySelector('thead')?.offsetHeight ?? 0

/**
 * Opens the interview where the studio asks, or else where it was left, and keeps the place for the next visit and for
 * the other view. While it is open, the words that are read stay where they are, whatever happens around them.
 */
export function useReadPlace(
  desk: StudioDesk,
  { interview, words, annotations }: OpenInterview,
  area: RefObject<HTMLElement | null>,
  /** Lights up the words of a turn that somebody was led to. */
  light: (line: Element, words?: StatementSpan, extract?: Annotation) => void = () => undefined,
): void {
  const { id } = interview
  const arrival = useDesk(desk, (state) => state.arrival)
  const turnId = useDesk(desk, (state) => state.turnId)
  const turnOn = (line: number | null) => words.segments.find((turn) => turn.line_number === line)

  const arrive = useEffectEvent(() => {
    if (arrival?.transcriptId !== id) return
    const extract = recordIn(annotations, arrival.annotationId)
    const turn = extract ? turnFinder(words.segments)(extract) : turnOn(arrival.line)
    desk.ownWay.take()
    desk.set({
      arrival: undefined,
      turnId: turn?.id ?? '',
      ...(turn &&
        arrival.isToWrite && {
          activeCell: { turnId: turn.id, field: 'experiential_statement' },
        }),
    })
    const line = turn && turnElement(id, turn.line_number)?.querySelector(WORDS)
    if (!line) return
    const { text } = interview.getTurn(turn.id) ?? turn
    const span = extract && resolveStatementSpan(extract, text)
    showWords(line, span)
    light(line, span, extract)
  })
  const returnTo = useEffectEvent((place: ReadingPlace) => {
    const { line, top } = desk.positionIn(id)
    if (!desk.get().turnId) desk.set({ turnId: turnOn(line)?.id ?? '' })
    // The first turn has air above it, which belongs to the beginning.
    const isAtStart = top?.letter === 0 && top.line === words.segments[0]?.line_number
    if (top && !isAtStart && !arrival) showAtTop(place, turnElement(id, top.line), top.letter)
  })

  useLayoutEffect(() => {
    const pane = area.current
    if (!pane) return
    desk.area = pane
    const { place, leave } = keepPlace(desk, interview, pane)
    returnTo(place)
    return () => {
      leave()
      desk.area = null
    }
  }, [desk, interview, area])

  useEffect(() => {
    if (arrival) arrive()
  }, [arrival])

  useEffect(() => {
    const turn = interview.getTurn(turnId)
    if (turn) desk.keepPosition(id, { line: turn.line_number })
  }, [desk, interview, id, turnId])
}

/** Puts a letter of a turn at the top of the view; before the first one goes the head of its row. */
function showAtTop(place: ReadingPlace, row: HTMLElement | null, letter: number): void {
  const words = row?.querySelector(WORDS)
  if (!row || !words) return
  const first = textRange(words, { start: 0, end: 1 }).getBoundingClientRect()
  place.show(words, letter, letter > 0 ? 0 : first.top - row.getBoundingClientRect().top)
}

/** Keeps the words in place while they are read, and remembers them, until `leave` is called. */
function keepPlace(desk: StudioDesk, interview: Interview, pane: HTMLElement) {
  const visit = new AbortController()
  let timer = 0
  let latest: StudioPosition['top'] = null
  const keep = () => {
    timer = 0
    // What stands above the text may fold away as soon as it is opened: nobody has read on with that.
    if (latest && (place.hasMoved || desk.ownWay.isTaken))
      desk.keepPosition(interview.id, { top: latest })
  }
  const keepSoon = () => {
    timer ||= window.setTimeout(keep, KEEP_AFTER)
  }
  // A window that closes takes down no screen first.
  addEventListener('pagehide', keep, { signal: visit.signal })

  const place = new ReadingPlace(
    pane,
    WORDS,
    (read, letter) => {
      const turn = interview.getTurn(read.getAttribute('data-find-text') ?? '')
      if (!turn) return
      latest = { line: turn.line_number, letter }
      keepSoon()
    },
    () => coveredIn(pane),
  )
  const end = place.watch()
  const leave = () => {
    end()
    visit.abort()
    clearTimeout(timer)
    keep()
  }
  return { place, leave }
}
