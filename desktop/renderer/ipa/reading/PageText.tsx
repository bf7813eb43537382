/*
 * Draws the scrolling pane that holds the turns of an open interview and ties the listeners of
 * that pane to the page and its desk. Choosing words, moving the focus and scrolling all start at
 * one shared element, `area`, which the hooks get as a ref. Focus goes into `page.here` and
 * `desk.turnId`, and PageTurn reads both back to set its tab stop and its selected look. The voice
 * takes another path: `heard` tells the rows which turn is spoken, and `reveal` brings that turn
 * into view.
 */
import { type RefObject, useEffect } from 'react'
import { useWordChoice } from '../../coding/useWordChoice'
import { revealAudioPassage } from '../../transcript/revealAudioPassage'
import { useFollowVoice } from '../../transcript/useFollowVoice'
import { useHeardTurn } from '../../transcript/useHeardTurn'
import type { FocusHeaderHandle } from '../FocusHeader'
import { turnElement } from '../showTurn'
import { TurnGroups } from '../table/TurnGroups'
import { useFoldingHeader } from '../table/useFoldingHeader'
import { useReadPlace } from '../table/useReadPlace'
import type { OpenInterview } from '../useInterview'
import { lightWords } from './arriveAt'
import { chooseSelected, leaveSelected, pressNowhere } from './choosing'
import { lightUp } from './lightUp'
import { usePage } from './Page'
import type { PageLook } from './PageLook'
import { PageTurn } from './PageTurn'
import styles from './ReadingPage.module.css'
import { usePlacedMargins } from './usePlacedMargins'

interface PageTextProps {
  open: OpenInterview
  look: PageLook
  area: RefObject<HTMLElement | null>
  header: RefObject<FocusHeaderHandle | null>
}

/** Pixels that stay free above a turn that the voice has come to. */
const ABOVE_HEARD = 18

/**
 * The id of the turn that holds the part, or that the part itself is, as `closest` begins with the
 * element it's called on. Outside a turn it gives an empty string.
 */
const turnAround = (part: Element) =>
  part.closest<HTMLElement>('[data-source-segment]')?.dataset.sourceSegment ?? ''

/** What scrolls the interview, between its margins. */
export function PageText({ open, look, area, header }: PageTextProps) {
  const { page, src } = look
  const { desk } = page
  const { interview, words } = open
  const mode = usePage(page, (state) => state.mode)
  const getTurns = () => words.segments
  const heard = useHeardTurn(getTurns, src)
  const fold = useFoldingHeader(desk, header)
  useReadPlace(desk, open, area, (line, span, extract) =>
    lightWords(line, { ids: extract && [extract.id], span }),
  )
  usePlacedMargins(area, mode)
  useWordChoice(area, '[data-source-text]', {
    onChoose: (chosen) => chooseSelected(page, chosen),
    onSeveral() {
      leaveSelected(page)
      desk.say('Select a passage within one speaker turn.')
    },
    onNone: () => pressNowhere(page),
  })
  useFollowVoice({
    ...{ getTurns, src, heard, area, ownWay: desk.ownWay },
    // The voice reports a turn by its id, but a row is found by interview id and line number, so
    // the turn is looked up first. If it isn't found, `row` stays undefined.
    reveal(turnId, word) {
      const turn = interview.getTurn(turnId)
      const row = turn && turnElement(interview.id, turn.line_number)
      revealAudioPassage(row, area.current, ABOVE_HEARD, word)
    },
  })
  useEffect(() => {
    // Of what was read in the earlier visit, nothing is spoken.
    desk.set({ liveStatement: '' })
  }, [desk])
  const light = (part: Element | null) => {
    // In a fresh reading, or when quiet listening is on and the voice plays, null goes on in place
    // of the part, so neither pointer nor focus lights anything.
    const isStill = look.isFresh || (look.preferences.quietListening && heard.playing)
    if (area.current) lightUp(area.current, isStill ? null : part)
  }
  return (
    <section
      ref={area}
      data-reading-area=""
      aria-label="Interview passages"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: its own keys scroll it.
      tabIndex={0}
      className={styles.pane}
      onPointerOver={({ target }) => light(target as Element)}
      onPointerLeave={() => light(null)}
      onFocus={({ target, currentTarget }) => {
        const top = desk.positionIn(interview.id).top?.line ?? 1
        const isPane = target === currentTarget
        // Focus on the pane itself makes the turn at its top the current one, so that the next Tab
        // goes to the words in view.
        page.set({ here: isPane ? (words.segments[top - 1]?.id ?? '') : turnAround(target) })
        // One key writes on the turn that the keyboard has come to, not on one that was clicked before.
        if (target.matches('[data-source-text]')) desk.set({ turnId: turnAround(target) })
        light(target)
      }}
      {...fold}
    >
      <div className={styles.text}>
        <TurnGroups
          as="div"
          className={styles.group}
          Row={PageTurn}
          {...{ desk, open, look, heard }}
        />
      </div>
    </section>
  )
}
