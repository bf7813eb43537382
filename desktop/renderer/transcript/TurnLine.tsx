import { type FocusEvent, memo, useState } from 'react'
import { SpeakerChoice } from '../speakers/SpeakerChoice'
import { interviewLanguage } from '../study/languageOf'
import { lineId } from './flashLine'
import type { LineDesk } from './LineDesk'
import { isLong } from './lineGroups'
import { PlayControl } from './PlayControl'
import { RowAction, RowActions } from './RowActions'
import { SPLIT_SHORTCUT } from './splitShortcut'
import styles from './TurnLine.module.css'
import { TurnText } from './TurnText'
import { useTurn } from './useTurns'

interface TurnLineProps {
  desk: LineDesk
  segmentId: string
  /** The one at the playhead. */
  isCurrent: boolean
  /** Only ever true for that one. */
  isPlaying: boolean
  src: string | undefined
  /** Everybody who speaks in the interview. */
  speakers: readonly string[]
  showsPseudonyms: boolean
}

/** Keys that only lead through a line. One that is gone through has no tools on the way to the next. */
const PASSES = ['Tab', 'Shift']

/** One turn of the interview. */
export const TurnLine = memo(function TurnLine(props: TurnLineProps) {
  const { desk, segmentId, isCurrent, isPlaying, src, speakers, showsPseudonyms } = props
  const turn = useTurn(desk.transcript, segmentId)
  const [isPointed, setPointed] = useState(false)
  const [focused, setFocused] = useState<'text' | 'other'>()
  const [isWorkedOn, setWorkedOn] = useState(false)
  if (!turn) return null

  const isNear = isPointed || focused !== undefined
  const state = { isCurrent, isPlaying, isEditing: focused === 'text' }
  const follow = ({ target }: FocusEvent) =>
    setFocused(target instanceof HTMLTextAreaElement ? 'text' : 'other')
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: hears what happens to the controls in it.
    <div
      id={lineId(segmentId)}
      data-line=""
      className={styles.line}
      aria-current={isCurrent || undefined}
      data-live={isPlaying || undefined}
      data-long={isLong(turn) || undefined}
      data-editing={state.isEditing || undefined}
      onPointerEnter={() => setPointed(true)}
      onPointerLeave={() => setPointed(false)}
      onFocus={follow}
      onBlur={({ currentTarget, relatedTarget }) => {
        // What comes next in the line has to be there to take the focus.
        if (currentTarget.contains(relatedTarget)) return
        setFocused(undefined)
        // From the tools for chosen words, which stand elsewhere, one comes back.
        if (relatedTarget?.closest('[data-line]')) setWorkedOn(false)
      }}
      onPointerDown={() => setWorkedOn(true)}
      onKeyDown={({ key }) => !PASSES.includes(key) && setWorkedOn(true)}
    >
      <div className={styles.who}>
        <span className={styles.number}>{turn.line_number}</span>
        <PlayControl desk={desk} turn={turn} state={state} isNear={isNear} />
        <div className={styles.speaker}>
          {showsPseudonyms ? (
            <Pseudonymised text={turn.anonymised_speaker} className={styles.pseudonym} />
          ) : (
            <SpeakerChoice
              line={turn.line_number}
              segmentId={segmentId}
              speaker={turn.speaker}
              speakers={speakers}
              onChoose={(name) => desk.nameSpeaker(segmentId, name)}
              onRenameEverywhere={(label) => desk.speakers?.renameEverywhere(label)}
            />
          )}
        </div>
      </div>
      {showsPseudonyms ? (
        <Pseudonymised
          lang={interviewLanguage(desk.transcript.projectId, desk.transcript.transcriptId)}
          text={turn.anonymised_text}
          className={styles.pseudonymised}
        />
      ) : (
        <TurnText desk={desk} turn={turn} src={src} state={state} />
      )}
      {isNear && !showsPseudonyms && (
        <div className={styles.rail}>
          <RowActions orientation="vertical">
            <RowAction
              tabIndex={isWorkedOn ? 0 : -1}
              icon="split"
              label="Split at cursor"
              shortcut={SPLIT_SHORTCUT}
              onClick={() => desk.split(segmentId)}
            />
            <RowAction
              tabIndex={isWorkedOn ? 0 : -1}
              icon="merge"
              label="Merge into line above"
              disabled={turn.line_number === 1}
              onClick={() => desk.mergeUp(segmentId)}
            />
          </RowActions>
        </div>
      )}
    </div>
  )
})

interface PseudonymisedProps {
  text: string | undefined
  lang?: string | undefined
  className?: string
}

const Pseudonymised = ({ text, lang, className }: PseudonymisedProps) => (
  <p lang={text && lang} className={className} data-missing={!text || undefined}>
    {text || 'Not yet pseudonymised'}
  </p>
)
