/*
 * Shows the current token large, with its label in words and the surprise and undo buttons, and
 * gives the picture a brief hop after a change. The stage keeps no state: its owner passes the
 * token string and the callbacks, and also owns the ref to the picture, which it hands to `hop`
 * once a change has been taken.
 */
import type { RefObject } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'
import { avatarLabel } from './avatarLabel'
import styles from './MakerStage.module.css'
import { ParticipantAvatar } from './ParticipantAvatar'

type MakerStageProps = {
  token: string
  picture: RefObject<HTMLDivElement | null>
  onSurprise: () => void
  /** Nothing while there is nothing to undo. */
  onUndo?: () => void
}

/** The token as it is now, seen and said. */
export const MakerStage = ({ token, picture, onSurprise, onUndo }: MakerStageProps) => (
  <div className={styles.stage}>
    <div ref={picture} className={styles.picture}>
      <ParticipantAvatar name="" avatarId={token} size={146} eyes="anywhere" />
    </div>
    <p aria-live="polite" className={styles.label}>
      {avatarLabel(token)}
    </p>
    <div className={styles.actions}>
      <button type="button" className={buttons.button} onClick={onSurprise}>
        Surprise me
      </button>
      <button type="button" className={buttons.quiet} aria-disabled={!onUndo} onClick={onUndo}>
        Undo
      </button>
    </div>
    <p className={styles.aside}>A token to tell interviews apart. It needn’t look like anyone.</p>
  </div>
)

/** A short hop of the token that has just changed. */
export function hop(picture: HTMLElement | null): void {
  if (!picture || prefersReducedMotion()) return
  // A hop that is still running is cancelled, so quick presses start it afresh instead of piling
  // up animations on one element.
  for (const running of picture.getAnimations()) running.cancel()
  const ground = { transform: 'none' }
  const up = { transform: 'translateY(-4px) scale(1.02)' }
  // The hop ends where it began and is not set to fill, so after 170 ms the element has its own
  // style again.
  picture.animate([ground, up, ground], { duration: 170, easing: 'ease-out' })
}
