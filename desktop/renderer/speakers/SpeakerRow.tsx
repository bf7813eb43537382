/*
 * Lays out one speaker as a list item: a token with initials, the shown name with its count of
 * turns, the means to hear them, and the naming field passed in as children. What can be heard
 * hangs on `voice`: without it, the cells for hearing and for the moment are still rendered, but
 * empty.
 */
import type { ReactNode } from 'react'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import { HearButton } from './HearButton'
import { MomentWords } from './MomentWords'
import styles from './SpeakerRow.module.css'
import { speakerInitials } from './speakerInitials'
import { shownSpeaker, turnsWord } from './speakerWords'
import type { Voice } from './useVoices'

interface SpeakerRowProps {
  label: string
  /**
   * A CSS colour, for the border of the token.
   */
  tint: string
  turns: number
  voice: Voice | undefined
  /** Where the speaker is named. */
  children: ReactNode
}

export function SpeakerRow({ label, tint, turns, voice, children }: SpeakerRowProps) {
  return (
    <li className={styles.row}>
      <div className={styles.who}>
        <span aria-hidden="true" className={styles.token} style={{ borderColor: tint }}>
          {speakerInitials(label)}
        </span>
        <div>
          <b>{shownSpeaker(label)}</b>
          <span className={styles.turns}>{turnsWord(turns)}</span>
        </div>
      </div>
      <div className={styles.hear}>{voice && <HearButton label={label} voice={voice} />}</div>
      <div className={styles.moment}>{voice && <Moment label={label} voice={voice} />}</div>
      <div className={styles.name}>{children}</div>
    </li>
  )
}

/**
 * Each take gives MomentWords a new key, so another moment mounts it afresh and no state carries
 * over from the last one.
 */
function Moment({ label, voice }: { label: string; voice: Voice }) {
  const { offered, hearAnother, heard } = voice
  return (
    <>
      <p className={styles.from}>
        From {formatTimestamp(offered.start)}
        {hearAnother && (
          <>
            {' · '}
            <button
              type="button"
              className={styles.link}
              aria-label={`Hear another moment of ${shownSpeaker(label)}`}
              onClick={hearAnother}
            >
              Hear another
            </button>
          </>
        )}
      </p>
      {heard && <MomentWords key={heard.moment.take} {...heard} />}
    </>
  )
}
