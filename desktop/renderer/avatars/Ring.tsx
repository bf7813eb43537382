/*
 * Sets the skin tones in a circle around the token as one radio group. The caller holds the chosen
 * tone and gets each press through `onChoose`. `canChoose` only decides how a tone is presented: a
 * refused one still passes its press on, so the caller has to turn it down.
 */
import { pressChoiceKey } from '../frame/menus/pressMenuKey'
import { TONE_RING, TONE_WORDS, toneSwatch } from './avatarColours'
import { refusal } from './MakerChoices'
import { ParticipantAvatar } from './ParticipantAvatar'
import styles from './Ring.module.css'

type RingProps = {
  tone: number
  /** Drawn in the middle. */
  token: string
  canChoose: (tone: number) => boolean
  onChoose: (tone: number) => void
}

const RADIUS_PX = 116

/** Clockwise from just left of the top, in whole pixels from the middle. */
function placeOf(index: number) {
  // Each place is 30 degrees on from the last, and -90 is straight up because `top` grows
  // downwards. Index 0 is at -105 degrees: 116 × cos gives -30 and 116 × sin gives -112, so it
  // sits 30 pixels left of the middle and 112 above it.
  const angle = ((30 * index - 105) * Math.PI) / 180
  return {
    left: `calc(50% + ${Math.round(RADIUS_PX * Math.cos(angle))}px)`,
    top: `calc(50% + ${Math.round(RADIUS_PX * Math.sin(angle))}px)`,
  }
}

export function Ring({ tone, token, canChoose, onChoose }: RingProps) {
  return (
    <div
      role="radiogroup"
      aria-label="Skin tone"
      className={styles.ring}
      onKeyDown={pressChoiceKey}
    >
      <span className={styles.middle}>
        <ParticipantAvatar name="" avatarId={token} size={92} eyes="off" />
      </span>
      {TONE_RING.map((one, index) => (
        // biome-ignore lint/a11y/useSemanticElements: a round patch of colour, moved through by our own keys.
        <button
          key={one}
          type="button"
          role="radio"
          aria-checked={one === tone}
          aria-label={`Skin tone: ${TONE_WORDS[one]}`}
          tabIndex={one === tone ? 0 : -1}
          className={styles.tone}
          style={{ background: toneSwatch(one), ...placeOf(index) }}
          onClick={() => onChoose(one)}
          {...refusal(!canChoose(one))}
        />
      ))}
    </div>
  )
}
