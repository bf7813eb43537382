/*
 * Joins the runner to the page: the status of the work goes into useRunner, and the control that
 * comes back feeds the banner, field, prompt and buttons. A failure to load replaces all but the
 * banner with a notice. The field takes the keys only while it has the focus itself, so the focus
 * is put back there when a focused button becomes disabled. Focus that moves elsewhere on the page
 * pauses the game.
 */
import { type FocusEvent, type KeyboardEvent, useId, useLayoutEffect, useRef } from 'react'
import type { JobStatus } from '../../shared/study/jobRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Notice } from '../frame/controls/Notice'
import { isWorking } from '../jobs/jobWords'
import { HEIGHT, WIDTH } from './field'
import { DEFAULT_HINT } from './Run'
import { RunnerBanner } from './RunnerBanner'
import { RunnerButtons } from './RunnerButtons'
import styles from './RunnerGame.module.css'
import { RunnerPrompt } from './RunnerPrompt'
import { type RunnerControl, useRunner } from './useRunner'

const IDLE_HINT = DEFAULT_HINT

/** A small game for the minutes in which the computer works. It ends when the work does. */
export function RunnerGame({ status }: { status: JobStatus }) {
  const game = useRunner(isWorking(status))
  const { view, ready, surface } = game
  const part = useRef<HTMLElement>(null)
  const advice = useId()
  // A phase of 'running' isn't enough: unless the game is ready too, the prompt shows and the
  // buttons are disabled.
  const running = ready && view.phase === 'running'

  // A button that can no longer be used would take the focus with it.
  useLayoutEffect(() => {
    // Pressing Pause by keyboard, for example, disables the very button that has the focus. The
    // check for this section keeps the effect from taking the focus away from other parts of the
    // page.
    const focused = document.activeElement
    if (running || !focused?.matches(':disabled') || !part.current?.contains(focused)) return
    surface.current?.focus({ preventScroll: true })
  }, [running, surface])

  const pauseWhenLeft = ({ relatedTarget, currentTarget }: FocusEvent) => {
    // React's blur bubbles, so moves between the game's own controls arrive here too and are
    // passed over. Without a related target no other element has taken the focus, and this handler
    // does nothing.
    if (relatedTarget && !currentTarget.contains(relatedTarget)) game.quietly((it) => it.pause())
  }

  return (
    <section ref={part} aria-label="Kelpwick run" className={styles.game} onBlur={pauseWhenLeft}>
      <RunnerBanner game={game} />
      {game.failed ? (
        <Notice tone="warn">
          <p>The game couldn’t load. Your processing task is unaffected.</p>
          <button type="button" className={buttons.button} onClick={game.retry}>
            Try loading again
          </button>
        </Notice>
      ) : (
        <>
          {/* biome-ignore lint/a11y/useSemanticElements: a fieldset would be a form's. */}
          <div
            ref={surface}
            role="group"
            aria-label="Kelpwick runner game"
            aria-describedby={advice}
            // biome-ignore lint/a11y/noNoninteractiveTabindex: the keys of the game are pressed here.
            tabIndex={0}
            className={styles.surface}
            onKeyDown={(event) => pressKey(event, game)}
            onKeyUp={(event) => letGoOfKey(event, game)}
          >
            {/* biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas takes no focus. */}
            <canvas
              ref={game.canvas}
              aria-hidden="true"
              width={WIDTH}
              height={HEIGHT}
              className={styles.field}
            />
            {!running && <RunnerPrompt game={game} status={status} />}
          </div>
          <p id={advice} className={styles.advice}>
            {running ? view.hint : IDLE_HINT}
          </p>
          <RunnerButtons game={game} running={running} />
        </>
      )}
    </section>
  )
}

/**
 * Space on a button inside the surface bubbles up to here. Without the check of the target it
 * would act twice, once here and once as a click.
 */
function pressKey(event: KeyboardEvent, { ready, view, act }: RunnerControl): void {
  const { key } = event
  const isOurs = key === ' ' || key === 'ArrowUp' || key === 'ArrowDown'
  // The buttons in front of the field have keys of their own.
  if (!ready || !isOurs || event.target !== event.currentTarget) return
  // Comes before the check for repeats, so that a key held down doesn't scroll the page.
  event.preventDefault()
  if (event.repeat) return
  // The engine ignores a duck outside a run. Up and Space jump during one; at other times Space
  // alone plays, except while a loss is being shown.
  if (key === 'ArrowDown') act(({ engine }) => engine.setDuck(true))
  else if (view.phase === 'running') act(({ engine }) => engine.jump())
  else if (key === ' ' && view.phase !== 'losing') act((runner) => runner.play())
}

/**
 * Unlike a press, letting go isn't checked for target or readiness, so a held duck always ends.
 */
function letGoOfKey({ key }: KeyboardEvent, { quietly }: RunnerControl): void {
  if (key === 'ArrowDown') quietly(({ engine }) => engine.setDuck(false))
  else if (key === ' ' || key === 'ArrowUp') quietly(({ engine }) => engine.release())
}
