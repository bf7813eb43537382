/*
 * Chooses heading, pictures and button from the phase, the readiness of the game and the status of
 * the work. A button is offered only when the game is ready and idle, paused or over, and each of
 * them makes the same call to play. During a loss the heading stands alone.
 */
import type { JobStatus } from '../../shared/study/jobRecords'
import { assetUrls } from '../frame/assetUrls'
import buttons from '../frame/controls/buttons.module.css'
import text from '../frame/controls/text.module.css'
import type { RunnerPhase } from './RunnerEngine'
import styles from './RunnerPrompt.module.css'
import type { RunnerControl } from './useRunner'

/**
 * Phases left out, such as idle, get the general heading in headingOf.
 */
const HEADINGS: Partial<Record<RunnerPhase, string>> = {
  paused: 'Paused',
  over: 'Game over',
  losing: 'Ouch!',
}

interface RunnerPromptProps {
  game: RunnerControl
  status: JobStatus
}

/** Stands over the field, beside the robot, whenever the game isn't running. */
export function RunnerPrompt({ game, status }: RunnerPromptProps) {
  const { loaded, ready, view, act } = game
  const { phase, score, newBest } = view
  const over = ready && phase === 'over'
  // In these two cases pictures take the place of the visible heading, which stays in the page
  // under the forSpeech class.
  const pictured = over || (ready && phase === 'idle')
  const play = () => act((runner) => runner.play())
  return (
    <div className={styles.prompt}>
      <h2 className={pictured ? text.forSpeech : styles.heading}>{headingOf()}</h2>
      {over && (
        <>
          <img src={assetUrls.gameOver} alt="" className={styles.gameOver} />
          {newBest && <img src={assetUrls.highScore} alt="High score" className={styles.sign} />}
          <p>Final score {score}</p>
        </>
      )}
      {ready && phase === 'paused' && (
        <button type="button" className={buttons.button} onClick={play}>
          Resume
        </button>
      )}
      {pictured && (
        <button type="button" className={styles.start} onClick={play}>
          <img
            src={over ? assetUrls.retry : assetUrls.start}
            alt={over ? 'Play again (Space)' : 'Start game (Space)'}
            className={styles.sign}
          />
        </button>
      )}
    </div>
  )

  // The order matters: loading comes first, then the phase of a ready game. A loaded game that
  // isn't ready tells of the work instead, even if its last phase was 'over'.
  function headingOf(): string {
    if (!loaded) return 'Loading the game…'
    if (ready) return HEADINGS[phase] ?? 'A little break while we work'
    return status === 'succeeded' ? 'The first draft is ready' : 'Processing has stopped'
  }
}
