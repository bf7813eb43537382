/*
 * Draws one turn as a row: speaker, words with their marks, margin, tools, and a gutter for codes
 * and notes. What lies on the turn arrives as props, while choice and playback come from the pane
 * through a hook. Keys pressed on the words go to the pane, and a choice made there returns to be
 * drawn and set as the browser's selection. A comparison of its own keeps the row from being drawn
 * again when a change to the look doesn't touch its codes.
 */
import { memo, useId, useLayoutEffect, useRef } from 'react'
import type { TurnPassage } from '../../../../shared/coding/turnPassages'
import { countOf } from '../../../../shared/plain/countOf'
import { alignSegment } from '../../../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../../../audio/hasPassageTiming'
import { Icon } from '../../../frame/controls/Icon'
import { interviewLanguage } from '../../../study/languageOf'
import { SpokenInk } from '../../../transcript/SpokenInk'
import { chooseText } from '../../chosenText'
import { openCoding } from '../choosePassage'
import type { Lens } from '../ReaderHost'
import { allOf, type ChosenPassage, type ReaderPane } from '../ReaderPane'
import { KEY_HINT } from '../ReadingArea'
import { noteOn } from '../readingNotes'
import { inspectTurn } from '../sidePanel'
import { TurnRow } from '../TurnRow'
import { pressTurnKey } from '../turnKeys'
import { useTurn } from '../useReader'
import { RtaAnnotatedText, type TurnNote } from './RtaAnnotatedText'
import { RtaMargin } from './RtaMargin'
import { type Look, looksSame } from './RtaProps'
import styles from './RtaTurn.module.css'
import { TurnCodes } from './TurnCodes'
import { TurnStamp } from './TurnStamp'

interface RtaTurnProps {
  pane: ReaderPane
  turn: TranscriptSegment
  /**
   * Without a recording, neither the stamp nor the ink that follows the voice is drawn.
   */
  src: string | undefined
  lens: Lens
  /** It is a question. */
  isAsked: boolean
  /** Words come into ink as they are spoken. */
  followsVoice: boolean
  passages: readonly TurnPassage[] | undefined
  notes: readonly TurnNote[] | undefined
  /** None where nothing is coded. */
  look: Look | undefined
}

/**
 * One shared array for turns with nothing on them. A new empty one at each drawing would look like
 * a change to the parts that receive it.
 */
const NONE: readonly never[] = []

/** One turn of the reflexive reader. Tab comes to its tools after the words. */
export const RtaTurn = memo(function RtaTurn(props: RtaTurnProps) {
  const { pane, turn, src, isAsked, passages = NONE, notes = NONE } = props
  // These values don't pass through the props, so the row can follow choice and playback even when
  // isDrawnSame finds its props equal.
  const { chosen, isHeard, isPlaying, tabIndex } = useTurn(pane, turn)
  const { id, text, speaker } = turn
  const words = useRef<HTMLParagraphElement>(null)
  // Ties the words to their speaker for screen readers; it must differ from row to row, as many
  // turns share a page.
  const who = useId()
  // Waits until the words are in the page, since the selection is set on their drawn nodes, and
  // still comes before the browser paints.
  useLayoutEffect(() => {
    // A row without a choice stops before takeSelection and so leaves it for the row that has one.
    // If nothing is handed over, the browser's selection stays as it is.
    const selection = chosen && pane.takeSelection()
    if (selection && words.current) chooseText(words.current, chosen, selection.isBackwards)
  }, [pane, chosen])
  return (
    <TurnRow
      pane={pane}
      turn={turn}
      isChosen={chosen !== undefined}
      isPlaying={isPlaying}
      data-voice={isAsked ? 'interviewer' : 'participant'}
      className={styles.turn}
    >
      <p id={who} title={speaker} className={styles.who}>
        {speaker}
      </p>
      <div className={styles.body}>
        <p
          ref={words}
          data-turn-words={id}
          lang={interviewLanguage(pane.host.project.id, pane.host.caseId)}
          tabIndex={tabIndex}
          aria-describedby={`${who} ${KEY_HINT}`}
          className={styles.words}
          onKeyDown={(event) => pressTurnKey(pane, turn, event)}
        >
          <RtaAnnotatedText
            pane={pane}
            text={text}
            passages={passages}
            notes={notes}
            look={props.look}
            pending={chosen}
          />
          {isHeard && src && props.followsVoice && (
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
        {(passages.length > 0 || notes.length > 0) && (
          <RtaMargin
            pane={pane}
            said={text}
            passages={passages}
            notes={notes}
            look={props.look}
            tabIndex={tabIndex}
          />
        )}
      </div>
      <div className={styles.tools}>
        {src && hasPassageTiming(turn) && (
          <TurnStamp pane={pane} turn={turn} isPlaying={isPlaying} tabIndex={tabIndex} />
        )}
        <WholeTurn {...props} chosen={chosen} tabIndex={tabIndex} />
      </div>
      <fieldset aria-label="Turn annotations" className={styles.gutter}>
        {props.look && (
          <TurnCodes
            pane={pane}
            turnId={id}
            passages={passages}
            look={props.look}
            tabIndex={tabIndex}
          />
        )}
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
    </TurnRow>
  )
}, isDrawnSame)

/**
 * True means that the row is not drawn again. Props other than look are compared by identity, so a
 * changed turn, passage list or note list must arrive as a new object; one altered in place would
 * go unseen.
 */
function isDrawnSame({ look, ...last }: RtaTurnProps, { look: nextLook, ...next }: RtaTurnProps) {
  const names = Object.keys(next) as (keyof typeof next)[]
  // Only colours of codes on this turn count: on a turn with Home and Loss, a new colour for a
  // third code draws nothing, one for Loss draws the row. A turn without passages has an empty
  // list, which passes the colour check.
  const codeIds = next.passages?.flatMap(({ extract }) => extract.code_ids) ?? []
  // When look appears or disappears, as with the first or last code on a turn, looksSame gives
  // false and the row is drawn.
  return names.every((name) => last[name] === next[name]) && looksSame(look, nextLook, codeIds)
}

/**
 * The first four come with the row's own props; chosen and tabIndex come from its hook and are
 * passed beside them.
 */
interface WholeTurnProps extends Pick<RtaTurnProps, 'pane' | 'turn' | 'lens' | 'isAsked'> {
  chosen: ChosenPassage | undefined
  tabIndex: number
}

/** Codes or notes all that was said, in one press. */
function WholeTurn({ pane, turn, lens, chosen, isAsked, tabIndex }: WholeTurnProps) {
  const all = allOf(turn)
  // Changes the wording alone; the lens decides whether the press begins a note or opens coding.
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
