import { type Ref, useId, useImperativeHandle, useRef, useState } from 'react'
import { isStandInName } from '../../shared/speakers/isStandInName'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { FoldedSpeakers } from './FoldedSpeakers'
import { quickNames } from './quickNames'
import { SpeakerName } from './SpeakerName'
import { SpeakerRemarks } from './SpeakerRemarks'
import { SpeakerRow } from './SpeakerRow'
import styles from './SpeakerStrip.module.css'
import { speakerLabels, turnCounts, turnsNeedingSpeaker } from './speakerLabels'
import { speakerTint } from './speakerTint'
import { rememberFold, startsOpen } from './stripFold'
import { useNaming } from './useNaming'
import { useVoices } from './useVoices'

export interface SpeakerStripHandle {
  /** Unfolds the strip and selects a speaker's name, to be changed on every turn. */
  renameEverywhere: (label: string) => void
}

/** What has just happened to the speakers. */
interface StripNotice {
  words: string
  action?: { label: string; run: () => void }
}

interface SpeakerStripProps {
  ref?: Ref<SpeakerStripHandle>
  projectId: string
  transcriptId: string
  segments: readonly TranscriptSegment[]
  /** The participant's, as the interview's document has it. */
  pseudonym: string
  /** The interview's. */
  title: string
  /** The recording's address, while it can be played. */
  audioSrc?: string
  /** Speaker identification could tell no second voice apart. */
  oneVoice: boolean
  onIdentifyAgain?: () => void
  /** Answers whether every turn has the new name now; says itself what went wrong. */
  onRename: (from: string, to: string) => Promise<boolean>
  /** Brings a turn into view, with the focus on its speaker. */
  onShowTurn: (segmentId: string) => void
  /** Told true while a speaker's moment is heard: the page then doesn't follow the recording. */
  onHearing: (on: boolean) => void
  notice?: StripNotice
}

const QUESTION = 'Who is speaking?'

/** Lists everybody who speaks in an interview, to be heard and named. One for each interview: give it a key. */
export function SpeakerStrip(props: SpeakerStripProps) {
  const { segments, audioSrc, notice } = props
  const counts = turnCounts(segments)
  // Somebody who speaks alone has no label until they are named.
  const labels = [...speakerLabels(segments), ...(counts.has('') ? [''] : [])]
  const turnsOf = (label: string) => counts.get(label) ?? 0
  const unplaced = turnsNeedingSpeaker(segments)
  const [open, setOpen] = useState(() => startsOpen({ ...props, labels }, unplaced.count))
  const strip = useRef<HTMLElement>(null)
  const toggle = useRef<HTMLButtonElement>(null)
  const bodyId = useId()
  const voices = useVoices(segments, audioSrc, props.onHearing)
  const naming = useNaming({ labels, strip, onRename: props.onRename, onRenamed: voices.rename })

  useImperativeHandle(props.ref, () => ({
    renameEverywhere(label) {
      setOpen(true)
      naming.select(label)
    },
  }))

  function fold(opens: boolean) {
    setOpen(opens)
    rememberFold({ ...props, labels }, opens)
  }

  return (
    <section
      ref={strip}
      aria-label={QUESTION}
      className={styles.strip}
      data-open={open || undefined}
    >
      {open ? (
        <div className={styles.title}>
          <h2>{QUESTION}</h2>
          <p>
            {audioSrc
              ? 'Hear each speaker, then name them across the transcript.'
              : 'Name each speaker across the transcript.'}
          </p>
        </div>
      ) : (
        <FoldedSpeakers
          labels={labels}
          turnsOf={turnsOf}
          voiceOf={voices.voiceOf}
          needingSpeaker={unplaced.count}
        />
      )}
      <button
        ref={toggle}
        type="button"
        className={styles.fold}
        aria-expanded={open}
        aria-controls={open ? bodyId : undefined}
        onClick={() => fold(!open)}
      >
        {open ? 'Fold' : 'Unfold'}
      </button>
      {open && (
        <div id={bodyId} className={styles.body}>
          <ul className={styles.rows}>
            {labels.map((label, index) => (
              <SpeakerRow
                // biome-ignore lint/suspicious/noArrayIndexKey: a speaker who is renamed stays in their row, and the cursor with them.
                key={index}
                label={label}
                tint={speakerTint(label, labels)}
                turns={turnsOf(label)}
                voice={voices.voiceOf(label)}
              >
                <SpeakerName
                  label={label}
                  draft={naming.drafts.get(label)}
                  quickNames={isStandInName(label) ? quickNames(props, labels) : []}
                  onDraft={(text) => naming.setDraft(label, text)}
                  onName={(name) => naming.name(label, name)}
                />
              </SpeakerRow>
            ))}
          </ul>
          <SpeakerRemarks
            needingSpeaker={unplaced.count}
            onShowFirst={() => unplaced.firstId !== undefined && props.onShowTurn(unplaced.firstId)}
            oneVoice={props.oneVoice}
            onIdentifyAgain={props.onIdentifyAgain}
          />
        </div>
      )}
      <div role="status" className={styles.notice}>
        {notice?.words}
        {notice?.action && (
          <button
            type="button"
            onClick={() => {
              // The button goes with what it does.
              toggle.current?.focus({ preventScroll: true })
              notice.action?.run()
            }}
          >
            {notice.action.label}
          </button>
        )}
      </div>
    </section>
  )
}
