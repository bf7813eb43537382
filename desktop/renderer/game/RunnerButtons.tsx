/*
 * Turns presses of three buttons into calls on the engine. A pointer acts on going down and lets
 * go on coming up, so a jump can be cut short and a duck lasts as long as it is held. Keys on a
 * focused button take handlers of their own to the same actions.
 */
import type { KeyboardEvent, PointerEvent } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import styles from './RunnerButtons.module.css'
import type { RunnerAction, RunnerControl } from './useRunner'

interface RunnerButtonsProps {
  game: RunnerControl
  running: boolean
}

const isPress = ({ key }: KeyboardEvent) => key === ' ' || key === 'Enter'

const jump: RunnerAction = ({ engine }) => engine.jump()
const release: RunnerAction = ({ engine }) => engine.release()
const duck: RunnerAction = ({ engine }) => engine.setDuck(true)
const stand: RunnerAction = ({ engine }) => engine.setDuck(false)

/** The game for a pointer, and for whoever reaches these buttons by keyboard. */
export function RunnerButtons({ game: { act, quietly }, running }: RunnerButtonsProps) {
  // Letting go is reported twice, by pointer up and by the lost capture. Both may run, since
  // release and setDuck(false) change nothing the second time.
  const hold = (action: RunnerAction) => (event: PointerEvent) => {
    // With the capture, the button hears of the pointer's end even after it has slid off.
    // Otherwise the duck could stay held.
    event.currentTarget.setPointerCapture(event.pointerId)
    act(action)
  }
  // A click with detail 0 comes from the keyboard. A pointer's click counts from 1 and is passed
  // over, because its jump was made on pointer down.
  return (
    // The focus stays on the field, where the keys are.
    // biome-ignore lint/a11y/noStaticElementInteractions: the buttons inside are what is pressed.
    <div className={styles.buttons} onMouseDown={(event) => event.preventDefault()}>
      <button
        type="button"
        disabled={!running}
        className={buttons.button}
        onPointerDown={hold(jump)}
        onPointerUp={() => quietly(release)}
        onLostPointerCapture={() => quietly(release)}
        onClick={({ detail }) => detail === 0 && quietly(jump)}
        onKeyUp={(event) => isPress(event) && quietly(release)}
      >
        Jump ↑
      </button>
      <button
        type="button"
        disabled={!running}
        className={buttons.button}
        onPointerDown={hold(duck)}
        onPointerUp={() => quietly(stand)}
        onLostPointerCapture={() => quietly(stand)}
        onKeyDown={(event) => isPress(event) && !event.repeat && quietly(duck)}
        onKeyUp={() => quietly(stand)}
        onBlur={() => quietly(stand)}
      >
        Hold to duck ↓
      </button>
      <button
        type="button"
        disabled={!running}
        className={buttons.quiet}
        onClick={() => quietly((runner) => runner.pause())}
      >
        Pause
      </button>
    </div>
  )
}
