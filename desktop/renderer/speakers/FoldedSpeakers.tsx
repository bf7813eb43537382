/*
 * Lists the speakers of an interview in one line, each with a coloured dot, a name, a number of
 * turns and, where there is a voice, a button to hear it. The counts and voices are looked up by
 * label through the functions passed in, so the labels have to be distinct: they are the React
 * keys as well.
 */
import styles from './FoldedSpeakers.module.css'
import { HearButton } from './HearButton'
import { speakerTint } from './speakerTint'
import { needsSpeakerWords, shownSpeaker, turnsWord } from './speakerWords'
import type { Voice } from './useVoices'

interface FoldedSpeakersProps {
  labels: readonly string[]
  turnsOf: (label: string) => number
  voiceOf: (label: string) => Voice | undefined
  needingSpeaker: number
}

/** Everybody who speaks, in a line. */
export function FoldedSpeakers({ labels, turnsOf, voiceOf, needingSpeaker }: FoldedSpeakersProps) {
  // `needingSpeaker` counts here alone. With no labels and 0 turns in need the paragraph stays
  // empty.
  if (labels.length === 0) return <p>{needingSpeaker > 0 && needsSpeakerWords(needingSpeaker)}</p>
  return (
    <p className={styles.line}>
      {labels.map((label) => {
        const voice = voiceOf(label)
        return (
          <span key={label} className={styles.speaker}>
            <span className={styles.dot} style={{ background: speakerTint(label, labels) }} />
            <b>{shownSpeaker(label)}</b>{' '}
            <span className={styles.turns}>{turnsWord(turnsOf(label))}</span>
            {voice && <HearButton small label={label} voice={voice} />}
          </span>
        )
      })}
    </p>
  )
}
