/*
 * Draws the banner from the runner's view and sound state and keeps none itself. Both buttons stay
 * disabled until the game is ready, and the music switch is there only while the sound is on. When
 * the sound fails, a status line is added below the banner.
 */
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import styles from './RunnerBanner.module.css'
import type { RunnerControl } from './useRunner'

/** The name of the game, its sound and the score. */
export function RunnerBanner({ game: { sound, ready, view } }: { game: RunnerControl }) {
  // The milestone is also the key of the score's element, so a new thousand mounts a fresh one.
  // From 900 to 1000 it goes from 0 to 1 and the bump class appears; at 1100 it stays 1 and just
  // the text changes.
  const { score, best, milestone } = view
  return (
    <>
      <div className={styles.banner}>
        <p className={styles.name}>KELPWICK RUN</p>
        <button
          type="button"
          aria-pressed={sound.on}
          title="Original game sounds and music"
          disabled={!ready}
          className={buttons.quiet}
          onClick={sound.switch}
        >
          <Icon name="audio" />
          {sound.on ? 'Sound on' : 'Sound off'}
        </button>
        {sound.on && (
          <button
            type="button"
            aria-pressed={sound.music}
            aria-label="Background music"
            title="Background music"
            disabled={!ready}
            className={`${buttons.icon} ${styles.music}`}
            onClick={sound.switchMusic}
          >
            ♪
          </button>
        )}
        <p role="img" aria-label={`Score ${score}. Best ${best}.`} className={styles.score}>
          <span>
            Score{' '}
            <b key={milestone} className={milestone > 0 ? styles.bump : undefined}>
              {score}
            </b>
          </span>
          <span>Best {best}</span>
        </p>
      </div>
      {sound.failed && (
        <p role="status" className={styles.silent}>
          Sound is unavailable. You can keep playing.
        </p>
      )}
    </>
  )
}
