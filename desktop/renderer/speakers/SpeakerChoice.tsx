import { type CSSProperties, memo, useRef, useState } from 'react'
import { NEEDS_REVIEW } from '../../shared/speakers/readableSpeaker'
import styles from './SpeakerChoice.module.css'
import { SpeakerMenu } from './SpeakerMenu'
import { speakerTint } from './speakerTint'
import { shownSpeaker } from './speakerWords'

interface SpeakerChoiceProps {
  line: number
  segmentId: string
  speaker: string
  /** The `speakerLabels` of the interview. */
  speakers: readonly string[]
  /** Sets the speaker of this turn alone. */
  onChoose: (name: string) => void
  onRenameEverywhere: (label: string) => void
}

/**
 * Says who speaks a line, and lets it be somebody else. Its button has the turn's id as `data-speaker-of`.
 * Another function is no reason to draw it anew, so what it calls has to work on the document as it is then.
 */
export const SpeakerChoice = memo(function SpeakerChoice(props: SpeakerChoiceProps) {
  const { line, segmentId, speaker, speakers } = props
  const [open, setOpen] = useState(false)
  const trigger = useRef<HTMLButtonElement>(null)
  const menuId = `speakers-${segmentId}`
  const name = speaker.trim()
  const isPlaced = name !== '' && speaker !== NEEDS_REVIEW

  function close(returnFocus = false) {
    setOpen(false)
    if (returnFocus) trigger.current?.focus({ preventScroll: true })
    // Taken away with the focus in it, the menu would leave the line waiting for a blur that never comes.
    else document.getElementById(menuId)?.querySelector<HTMLElement>(':focus')?.blur()
  }

  return (
    <>
      <button
        ref={trigger}
        type="button"
        className={styles.trigger}
        style={{ '--tint': speakerTint(speaker, speakers) } as CSSProperties}
        aria-label={`${shownSpeaker(name)}: speaker for line ${line}`}
        aria-haspopup="menu"
        aria-expanded={open}
        aria-controls={open ? menuId : undefined}
        data-speaker-of={segmentId}
        data-unplaced={!isPlaced || undefined}
        onClick={() => setOpen(!open)}
      >
        <span className={styles.name}>{shownSpeaker(name)}</span>
      </button>
      {open && (
        <SpeakerMenu
          id={menuId}
          trigger={trigger}
          line={line}
          speaker={speaker}
          speakers={speakers}
          onClose={close}
          onChoose={(chosen) => {
            close(true)
            if (chosen !== speaker) props.onChoose(chosen)
          }}
          onRenameEverywhere={
            isPlaced
              ? () => {
                  close()
                  props.onRenameEverywhere(speaker)
                }
              : undefined
          }
        />
      )}
    </>
  )
}, sameChoice)

function sameChoice(before: SpeakerChoiceProps, after: SpeakerChoiceProps): boolean {
  const { speakers } = before
  return (
    before.line === after.line &&
    before.segmentId === after.segmentId &&
    before.speaker === after.speaker &&
    speakers.length === after.speakers.length &&
    speakers.every((label, index) => label === after.speakers[index])
  )
}
