/*
 * Draws one turn: who speaks, a play button, a button for the whole turn, one for its notes, and
 * the words themselves. Presses and keys go to the pane or to helpers that take it, and the result
 * comes back as props. While the turn is heard, `SpokenInk` runs over the words and writes the
 * spoken passage to the pane, from where it returns as `voiced` and marks its fragments. The turn
 * is memoised, so it redraws only when a prop changes identity.
 */
import { memo, useLayoutEffect, useRef } from 'react'
import { countOf } from '../../../shared/plain/countOf'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import { isInterviewerTurn } from '../../../shared/speakers/interviewerLabel'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../../audio/hasPassageTiming'
import { Icon } from '../../frame/controls/Icon'
import { SpokenInk } from '../../transcript/SpokenInk'
import { chooseText } from '../chosenText'
import { allOf, openCoding } from './choosePassage'
import type { Lens } from './ReaderHost'
import type { ChosenPassage, ReaderPane } from './ReaderPane'
import { type AnnotatedTextProps, RtaAnnotatedText } from './RtaAnnotatedText'
import styles from './RtaTurn.module.css'
import { noteOn } from './readingNotes'
import { inspectTurn } from './sidePanel'
import { pressTurnKey } from './turnKeys'

/** Tells what the keys do on a turn's text. */
export const KEY_HINT = 'rta-key-hint'

/**
 * What passes through to the text untouched. The omitted ones are filled in by the turn: text from
 * the segment, `pending` from `chosen`, `onPoint` from the pane. Passages and notes come back
 * below as optional.
 */
type Drawn = Omit<AnnotatedTextProps, 'text' | 'passages' | 'notes' | 'onPoint' | 'pending'>

interface RtaTurnProps extends Drawn, Partial<Pick<AnnotatedTextProps, 'passages' | 'notes'>> {
  pane: ReaderPane
  turn: TranscriptSegment
  /**
   * Without a source there is neither a play button nor spoken ink.
   */
  src: string | undefined
  lens: Lens
  /** What the interview calls the participant. */
  participant: string | undefined
  isWide: boolean
  /** Words of this turn. */
  chosen: ChosenPassage | undefined
  /** At the playhead. */
  isHeard: boolean
  isPlaying: boolean
  /** Tab leads to it. */
  isHere: boolean
}

/**
 * One shared array, because a literal `[]` as default would be new on every render and make the
 * memoised text draw again.
 */
const NONE: readonly never[] = []

/** One turn of the reflexive reader. */
export const RtaTurn = memo(function RtaTurn(props: RtaTurnProps) {
  // `pane.pointAt` is handed on below as a bare reference, so it has to work without `this`; a
  // wrapping arrow function would be new on each render and defeat the memo.
  const { pane, turn, src, chosen, passages = NONE, notes = NONE, isHere, isPlaying } = props
  const { id, text, speaker } = turn
  const isAsked = isInterviewerTurn(speaker, props.participant)
  const words = useRef<HTMLParagraphElement>(null)
  // Chosen words are drawn as pending, which can cut the text into other spans. The browser's
  // selection is therefore set after the DOM has changed and before it is painted. Only the turn
  // with the chosen words asks for the selection, and without one to take, nothing is touched.
  // `isBackwards` keeps the direction in which it was made.
  useLayoutEffect(() => {
    const selection = chosen && pane.takeSelection()
    if (selection && words.current) chooseText(words.current, chosen, selection.isBackwards)
  }, [pane, chosen])
  // The buttons and the words share this value, so Tab stops only in the turn that is `here` and
  // does not walk through the whole interview.
  const tabIndex = isHere ? 0 : -1
  return (
    <article
      data-source-segment={id}
      data-voice={isAsked ? 'interviewer' : 'participant'}
      data-selected-passage={chosen && ''}
      data-playback-active={isPlaying || undefined}
      className={styles.turn}
    >
      <header className={styles.who}>
        <span>{speaker}</span>
        {src && hasPassageTiming(turn) && (
          <button
            type="button"
            tabIndex={tabIndex}
            aria-label={isPlaying ? 'Pause passage' : 'Play passage'}
            title={isPlaying ? 'Pause' : 'Play from here'}
            className={styles.stamp}
            onClick={() => (isPlaying ? pane.player?.pause() : pane.player?.seekTo(turn.start))}
          >
            <span aria-hidden="true">{isPlaying ? '❚❚' : '▸'}</span> {formatTimestamp(turn.start)}
          </button>
        )}
        <WholeTurn {...props} isAsked={isAsked} tabIndex={tabIndex} />
      </header>
      <fieldset aria-label="Turn annotations" className={styles.gutter}>
        {notes.length > 0 && (
          <button
            type="button"
            tabIndex={tabIndex}
            aria-label={`${countOf(notes.length, 'reading note')} in this turn`}
            title="Reading notes"
            onClick={() => inspectTurn(pane, id)}
          >
            <Icon name="transcript" size={14} />
          </button>
        )}
      </fieldset>
      <div className={styles.body}>
        <p
          ref={words}
          data-turn-words={id}
          tabIndex={tabIndex}
          aria-describedby={KEY_HINT}
          className={styles.words}
          onKeyDown={(event) => pressTurnKey(pane, turn, event)}
        >
          <RtaAnnotatedText
            {...props}
            text={text}
            passages={passages}
            notes={notes}
            pending={chosen}
            onPoint={pane.pointAt}
          />
          {props.isHeard && src && (
            <SpokenInk
              words={words}
              src={src}
              aligned={alignSegment(turn).filter(({ timing }) => timing === 'asr')}
              spans={passages.flatMap(({ extract, span }) =>
                span ? { id: extract.id, ...span } : [],
              )}
              onLive={(spoken = '') => pane.set({ spoken })}
            />
          )}
        </p>
      </div>
    </article>
  )
})

interface WholeTurnProps extends Pick<RtaTurnProps, 'pane' | 'turn' | 'lens' | 'chosen'> {
  isAsked: boolean
  tabIndex: number
}

/** Codes or notes all that was said, in one press. */
function WholeTurn({ pane, turn, lens, chosen, isAsked, tabIndex }: WholeTurnProps) {
  // A note prefers the chosen words and takes the whole turn only when there are none; coding
  // takes the whole turn in any case. With three words chosen, the press notes those three in the
  // familiarise lens, but codes the full answer in another.
  const all = allOf(turn)
  const what = isAsked ? 'question' : 'answer'
  return (
    <button
      type="button"
      tabIndex={tabIndex}
      className={styles.whole}
      onClick={() => (lens === 'familiarise' ? noteOn(pane, chosen ?? all) : openCoding(pane, all))}
    >
      {lens === 'familiarise' ? 'Note' : 'Code'} whole {what}
    </button>
  )
}
