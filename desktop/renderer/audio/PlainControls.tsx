import type { ReactNode } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { AudioBar } from './AudioBar'
import styles from './AudioPlayer.module.css'
import type { AudioMark } from './audioMarks'
import { clockTime } from './clockTime'
import type { Playhead } from './usePlayhead'
import type { PlayerControls } from './useSharedPlayer'

export interface ControlsProps {
  head: Playhead
  controls: PlayerControls
  marks: readonly AudioMark[] | undefined
  docked: boolean
  children: ReactNode
}

export function PlainControls({ head, controls, marks, docked, children }: ControlsProps) {
  const { current, duration, playing, rate } = head
  const skip = (seconds: number) => () => controls.scrub(current + seconds)
  return (
    <div className={styles.row}>
      <button
        type="button"
        className={buttons.icon}
        aria-label={playing ? 'Pause' : 'Play'}
        title={playing ? 'Pause (space won’t interrupt typing)' : 'Play'}
        onClick={controls.toggle}
      >
        <Icon name={playing ? 'pause' : 'play'} size={18} />
      </button>
      <button
        type="button"
        className={buttons.icon}
        aria-label="Back 10 seconds"
        title="Back 10 seconds"
        onClick={skip(-10)}
      >
        <Icon name="back10" size={20} />
      </button>
      <button
        type="button"
        className={buttons.icon}
        aria-label="Forward 10 seconds"
        title="Forward 10 seconds"
        onClick={skip(10)}
      >
        <Icon name="forward10" size={20} />
      </button>
      <div className={styles.timeline}>
        <span className={styles.clock}>{clockTime(current)}</span>
        <AudioBar
          {...head}
          marks={marks}
          docked={docked}
          onScrub={controls.scrub}
          onPlayFrom={controls.playFrom}
        />
        <span className={styles.clock}>{clockTime(duration)}</span>
      </div>
      <button
        type="button"
        className={`${buttons.quiet} ${styles.speed}`}
        data-longest="0.75×"
        title="Playback speed"
        onClick={controls.nextSpeed}
      >
        {rate}×
      </button>
      {children && <div className={styles.trailing}>{children}</div>}
    </div>
  )
}
