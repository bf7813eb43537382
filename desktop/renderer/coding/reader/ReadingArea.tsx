import { type ReactNode, useEffect } from 'react'
import text from '../../frame/controls/text.module.css'
import { useFocusHeir } from '../../frame/useFocusHeir'
import { revealAudioPassage } from '../../transcript/revealAudioPassage'
import { useFollowVoice } from '../../transcript/useFollowVoice'
import { useHeardTurn } from '../../transcript/useHeardTurn'
import { useWordChoice } from '../useWordChoice'
import { chooseSelected, leaveCoded, pressNowhere, refuseSeveral } from './choosePassage'
import { rowOf, WORDS, wordsOf } from './drawnTurns'
import type { ReaderProps } from './ReaderProps'
import styles from './ReadingArea.module.css'
import { isScrolledIn } from './useHeaderFold'
import { useVisitedPlace } from './useVisitedPlace'

/** Tells what the keys do on a turn's text. */
export const KEY_HINT = 'reader-key-hint'

interface ReadingAreaProps extends ReaderProps {
  /** The turns, and what is said above them. */
  children: ReactNode
}

const turnAround = (part: Element) =>
  part.closest<HTMLElement>('[data-source-segment]')?.dataset.sourceSegment ?? ''

/** Pixels that stay free above a turn that the voice has come to. */
const ABOVE_HEARD = 18

/** What scrolls the text: it stays in place, follows the voice, and has its words chosen. */
export function ReadingArea({ children, ...reader }: ReadingAreaProps) {
  const { pane, material } = reader
  const { areaRef: area } = pane
  const getTurns = () => material.turns
  const heard = useHeardTurn(getTurns, material.src)
  useEffect(
    () => pane.set({ heard: heard.id ?? '', isPlaying: heard.playing }),
    [pane, heard.id, heard.playing],
  )
  useVisitedPlace(reader)
  useFollowVoice({
    getTurns,
    src: material.src,
    heard,
    area,
    ownWay: pane.ownWay,
    reveal: (turnId, word) =>
      revealAudioPassage(rowOf(pane, turnId), area.current, ABOVE_HEARD, word),
  })
  useWordChoice(area, WORDS, {
    onPress: () => leaveCoded(pane),
    onChoose: (words) => chooseSelected(pane, words),
    onSeveral: () => refuseSeveral(pane),
    onNone: () => pressNowhere(pane),
  })
  // A label, a note or a tool leaves the focus to the words beside it.
  const heir = useFocusHeir(() => wordsOf(pane, pane.get().here))
  return (
    <>
      <p id={KEY_HINT} className={text.forSpeech}>
        Shift with the arrow keys chooses words, and with Option too moves their start. Enter codes
        or notes them, and Escape lets go.
      </p>
      <section
        ref={area}
        data-reading-area=""
        aria-label="Interview passages"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: its own keys scroll it.
        tabIndex={0}
        className={styles.area}
        onFocus={(event) => {
          const { target, currentTarget } = event
          heir.onFocus(event)
          pane.set({ here: target === currentTarget ? pane.readTurn : turnAround(target) })
        }}
        onBlur={heir.onBlur}
        onScroll={({ currentTarget }) =>
          pane.set({ isScrolledIn: isScrolledIn(currentTarget, pane.get().isScrolledIn) })
        }
      >
        <div className={styles.text}>{children}</div>
      </section>
    </>
  )
}
