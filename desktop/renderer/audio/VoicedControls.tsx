import { type MouseEvent, type RefObject, useRef } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { AudioBar } from './AudioBar'
import styles from './AudioPlayer.module.css'
import { clockTime } from './clockTime'
import { MomentComposer } from './MomentComposer'
import type { ControlsProps } from './PlainControls'
import type { PlayerVoice } from './PlayerVoice'
import { againTarget } from './sentenceStarts'
import { useFittedRow } from './useFittedRow'
import { useMomentComposer } from './useMomentComposer'
import { usePlayerKeys } from './usePlayerKeys'
import { VoicePresence } from './VoicePresence'
import { speedWord } from './voiceWords'

interface VoicedControlsProps extends ControlsProps {
  player: RefObject<HTMLElement | null>
  voice: PlayerVoice
  /** Whether the space bar and the letters are this player's now. */
  keys: boolean
  wrapNarrow: boolean
}

/** Whoever listens while writing goes on writing. */
const stayInText = (event: MouseEvent) => event.preventDefault()

export function VoicedControls(props: VoicedControlsProps) {
  const { head, controls, marks, docked, children, player, voice, keys, wrapNarrow } = props
  const { current, duration, playing, rate } = head
  const composer = useMomentComposer({ player, voice, docked })
  const row = useRef<HTMLDivElement>(null)
  const canNote = Boolean(voice.onMoment ?? voice.composeMoment)
  useFittedRow(row, wrapNarrow, `${canNote} ${Boolean(children)}`)

  const again = () => controls.playFrom(againTarget(voice.sentences, current))
  const note = () => composer.note(current)
  usePlayerKeys(keys, {
    ' ': controls.toggle,
    a: voice.letterKeys ? again : undefined,
    n: voice.letterKeys && canNote ? note : undefined,
  })

  return (
    <div ref={row} className={styles.row} data-voiced="" data-measured={wrapNarrow || undefined}>
      <VoicePresence head={head} voice={voice} />
      <button
        type="button"
        className={styles.play}
        aria-label={playing ? 'Pause' : 'Play'}
        onMouseDown={stayInText}
        onClick={controls.toggle}
      >
        <Icon key={String(playing)} name={playing ? 'pause' : 'play'} size={18} />
      </button>
      <button
        type="button"
        className={buttons.quiet}
        aria-label="Again: back to the start of this sentence"
        onMouseDown={stayInText}
        onClick={again}
      >
        Again
      </button>
      <div className={styles.voice} data-thread="">
        <AudioBar
          {...head}
          marks={marks}
          docked={docked}
          voice={voice}
          onScrub={controls.scrub}
          onPlayFrom={controls.playFrom}
        />
      </div>
      <span className={styles.clock} data-whole="">
        {clockTime(current)} · {clockTime(duration)}
      </span>
      <button
        type="button"
        className={`${buttons.quiet} ${styles.speed}`}
        data-longest={speedWord(1.25)}
        aria-label={`${speedWord(rate)}: playback speed`}
        onMouseDown={stayInText}
        onClick={controls.nextSpeed}
      >
        {speedWord(rate)}
      </button>
      {canNote && (
        <button type="button" className={buttons.quiet} onClick={note}>
          Note a moment
        </button>
      )}
      {children && (
        <div className={styles.trailing} data-trailing="">
          {children}
        </div>
      )}
      {composer.moment && <MomentComposer {...composer} moment={composer.moment} />}
    </div>
  )
}
