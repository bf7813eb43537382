/*
 * Draws the button that plays or pauses a speaker's voice; the state and the `toggle` both come
 * from the `Voice`, so nothing is kept here.
 */
import { Icon } from '../frame/controls/Icon'
import styles from './HearButton.module.css'
import { shownSpeaker } from './speakerWords'
import type { Voice } from './useVoices'

interface HearButtonProps {
  label: string
  voice: Voice
  /** Shows the icon alone. */
  small?: boolean
}

export function HearButton({ label, voice: { isSounding, toggle }, small }: HearButtonProps) {
  // Also names the small button for screen readers, where no word is visible.
  const word = isSounding ? 'Pause' : 'Hear'
  return (
    <button
      type="button"
      className={small ? styles.round : styles.pill}
      aria-label={`${word} ${shownSpeaker(label)}`}
      data-sounding={isSounding || undefined}
      onClick={toggle}
    >
      <Icon name={isSounding ? 'pause' : 'play'} size={small ? 10 : 12} />
      {!small && word}
    </button>
  )
}
