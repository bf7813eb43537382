/*
 * Renders up to two independent remarks: one while turns still need a speaker, with a button for
 * the first of them, and one when a single voice was heard. With neither condition met, the
 * fragment stays empty.
 */
import styles from './SpeakerStrip.module.css'
import { needsSpeakerWords } from './speakerWords'

interface SpeakerRemarksProps {
  /** The number of turns without one. */
  needingSpeaker: number
  onShowFirst: () => void
  oneVoice: boolean
  /**
   * Left undefined, the remark about one voice still shows, but without its button.
   */
  onIdentifyAgain: (() => void) | undefined
}

/** What speaker identification has left to the person. */
export function SpeakerRemarks(props: SpeakerRemarksProps) {
  const { needingSpeaker, onShowFirst, oneVoice, onIdentifyAgain } = props
  return (
    <>
      {needingSpeaker > 0 && (
        <p className={styles.remark}>
          {needsSpeakerWords(needingSpeaker)}{' '}
          <button type="button" onClick={onShowFirst}>
            {needingSpeaker === 1 ? 'Show it' : 'Show the first'}
          </button>
        </p>
      )}
      {oneVoice && (
        <p className={styles.remark}>
          Only one voice was heard: expected for a monologue, and possible with overlap or poor
          separation.{' '}
          {onIdentifyAgain && (
            <button type="button" onClick={onIdentifyAgain}>
              Identify speakers again
            </button>
          )}
        </p>
      )}
    </>
  )
}
