import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
} from 'react'
import styles from './AudioPlayer.module.css'
import type { AudioMark } from './audioMarks'
import { PlainControls } from './PlainControls'
import type { PlayerVoice } from './PlayerVoice'
import { useSharedAudio } from './useSharedAudio'
import { useSharedPlayer } from './useSharedPlayer'
import { VoicedControls } from './VoicedControls'

/** For the screen that shows a player. Each first takes the audio to the player's own recording. */
export interface AudioPlayerHandle {
  /** Plays from there. */
  seekTo: (seconds: number) => void
  /** Moves there, and goes on playing if it does. */
  scrubTo: (seconds: number) => void
  toggle: () => void
  /** Only while the player's own recording is the one that can be heard. */
  pause: () => void
}

interface PlayerReports {
  /** The recording can't be played. The player itself says nothing of it. */
  onError?: () => void
  onTime?: (seconds: number) => void
  /** Somebody, here or on another screen, went to another place in this recording. */
  onSeek?: (seconds: number) => void
  onPlayingChange?: (playing: boolean) => void
  onRateChange?: (rate: number) => void
  /** 0 while it isn't known. */
  onDuration?: (seconds: number) => void
}

interface AudioPlayerProps extends PlayerReports {
  src: string
  /** Stands at the end of the player. */
  children?: ReactNode
  /** Part of a screen's layout; else the player stays in reach at the top of what scrolls. */
  embedded?: boolean
  initialTime?: number | null
  autoPlay?: boolean
  marks?: readonly AudioMark[]
  /** Only shows what plays, while no other player is on screen. */
  passive?: boolean
  /** At the foot of a reader: what opens, opens above. */
  docked?: boolean
  /** Shows the interview as two people talking. */
  voice?: PlayerVoice | null
  /** Puts the voice on a row of its own only when it has to. */
  wrapNarrow?: boolean
  ref?: Ref<AudioPlayerHandle>
}

/** Plays an interview, on any screen. */
export function AudioPlayer(props: AudioPlayerProps) {
  const { src, passive = false, initialTime, autoPlay = false, embedded = false, voice } = props
  const { docked = false, marks, wrapNarrow = false, children } = props
  const player = useSharedPlayer({ src, passive, initialTime, autoPlay })
  const { head, controls, concealed } = player
  const box = useRef<HTMLElement>(null)
  useReports(src, player, props)
  useImperativeHandle(props.ref, () => ({
    seekTo: controls.playFrom,
    scrubTo: controls.scrub,
    toggle: controls.toggle,
    pause: controls.pause,
  }))

  const shared = { head, controls, marks, docked, children }
  return (
    <section
      ref={box}
      className={styles.player}
      aria-label={embedded ? 'Interview audio' : undefined}
      data-embedded={embedded || undefined}
      data-concealed={concealed || undefined}
    >
      {voice ? (
        <VoicedControls
          {...shared}
          player={box}
          voice={voice}
          keys={!passive && !concealed}
          wrapNarrow={wrapNarrow}
        />
      ) : (
        <PlainControls {...shared} />
      )}
    </section>
  )
}

function useReports(
  src: string,
  { head, failed }: ReturnType<typeof useSharedPlayer>,
  reports: PlayerReports,
): void {
  const { session } = useSharedAudio()
  const { current, duration, playing, rate } = head
  const report = useEffectEvent(() => {
    reports.onTime?.(current)
    reports.onPlayingChange?.(playing)
    reports.onRateChange?.(rate)
    reports.onDuration?.(duration)
    // One that failed before this player came is just being loaded again.
    if (failed && session.getSnapshot().error) reports.onError?.()
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: told whenever any of it changes.
  useEffect(report, [current, duration, playing, rate, failed])

  const heardSeek = useEffectEvent((seconds: number) => reports.onSeek?.(seconds))
  useEffect(
    () => session.onSeek((moved, seconds) => moved === src && heardSeek(seconds)),
    [session, src],
  )
}
