/*
 * Draws the timeline of a recording and turns what is done on it into calls to `onScrub` and
 * `onPlayFrom`. Playback state comes in through the props. Between renders `usePlayhead` hands
 * over the moving time, which is written straight to the elements through refs, so a moving head
 * needs no render. Marks are first grouped by where they fall; the ticks and the card both work
 * from those groups, and the card's state is shared by the bar, the ticks and the card itself.
 */
import { type KeyboardEvent, useMemo, useRef } from 'react'
import { clamp } from '../../shared/plain/clamp'
import styles from './AudioBar.module.css'
import type { AudioMark } from './audioMarks'
import { clockTime } from './clockTime'
import { groupAudioMarks } from './groupAudioMarks'
import { MarkCard } from './MarkCard'
import { MarkTicks } from './MarkTicks'
import { MomentRings } from './MomentRings'
import type { ThreadVoice } from './PlayerVoice'
import { useMarkCard } from './useMarkCard'
import { type Playhead, usePlayhead } from './usePlayhead'
import { VoiceThread } from './VoiceThread'

/**
 * One shared array, because a new default on each render would make the groups be worked out again
 * each time.
 */
const NO_MARKS: readonly AudioMark[] = []
/** Seconds that an arrow key moves along a voice. */
const STEPS: Record<string, number> = { ArrowLeft: -10, ArrowRight: 10 }

interface AudioBarProps extends Playhead {
  marks?: readonly AudioMark[]
  /** Moves the play head, which goes on playing if it does. */
  onScrub: (seconds: number) => void
  onPlayFrom: (seconds: number) => void
  slim?: boolean
  /** At the foot of a reader: cards open above. */
  docked?: boolean
  /** Draws the two people talking in place of a plain line. */
  voice?: ThreadVoice | null
}

/** The timeline of a player. It keeps no playback of its own. */
export function AudioBar(props: AudioBarProps) {
  const { current, duration, playing, rate, marks = NO_MARKS, onScrub, onPlayFrom } = props
  const { slim = false, docked = false, voice } = props
  const head: Playhead = { current, duration, playing, rate }
  const bar = useRef<HTMLDivElement>(null)
  const line = useRef<HTMLSpanElement>(null)
  const slider = useRef<HTMLInputElement>(null)
  // A ref, since it is read in the playhead callback and changes nothing that is rendered.
  const dragging = useRef(false)
  const groups = useMemo(() => groupAudioMarks(marks, duration), [marks, duration])
  const card = useMarkCard({ bar, groups, docked, current })

  usePlayhead(head, line, (time) => {
    // Runs from 0 to 1 and is 0 while the duration isn't known, which avoids a division by zero.
    // Second 75 of 300 gives "0.2500".
    const progress = duration ? Math.min(1, time / duration) : 0
    line.current?.style.setProperty('--progress', progress.toFixed(4))
    // The slider is uncontrolled, and setting its value here fires no change event, so the moving
    // head doesn't come back as a scrub. During a drag it is left alone, or the thumb would be
    // pulled from under the pointer.
    if (slider.current && !dragging.current) slider.current.valueAsNumber = Math.min(time, duration)
  })
  // Called when the pointer is lifted or cancelled and when focus is lost; if a drag never ended,
  // the thumb would no longer follow the playback.
  const release = () => {
    dragging.current = false
  }
  function pressKey(press: KeyboardEvent) {
    const step = STEPS[press.key]
    // Other keys, and arrow keys on a plain line, are left to the slider's own handling, which
    // reaches `onScrub` through its change event.
    if (!voice || !step || !duration) return
    // Otherwise the slider would also move by its own step of 0.1 and report a second scrub.
    press.preventDefault()
    onScrub(clamp(current + step, 0, duration))
  }

  return (
    <div
      ref={bar}
      className={styles.bar}
      data-slim={slim || undefined}
      data-voiced={voice ? '' : undefined}
      onPointerEnter={card.stay}
      onPointerLeave={card.leave}
    >
      {voice ? (
        <VoiceThread head={head} voice={voice} slim={slim} />
      ) : (
        <span ref={line} className={styles.line} />
      )}
      <input
        ref={slider}
        type="range"
        className={styles.slider}
        aria-label="Seek"
        aria-valuetext={`${clockTime(current)} of ${clockTime(duration)}`}
        min={0}
        max={duration}
        step={0.1}
        defaultValue={0}
        onChange={({ target }) => onScrub(target.valueAsNumber)}
        onKeyDown={pressKey}
        onPointerDown={() => {
          dragging.current = true
        }}
        onPointerUp={release}
        onPointerCancel={release}
        onBlur={release}
      />
      {voice?.moments && duration > 0 && (
        <MomentRings
          moments={voice.moments}
          duration={duration}
          colour={voice.participant}
          onPlayFrom={onPlayFrom}
        />
      )}
      <MarkTicks
        head={head}
        stitched={Boolean(voice)}
        groups={groups}
        shown={card.shown?.group}
        onShow={card.show}
        onLeave={card.leave}
        onPlay={({ time }) => {
          // The card is closed before playback moves, so it doesn't stay open over a passage that
          // was just chosen.
          card.hide()
          onPlayFrom(time)
        }}
      />
      {card.shown && (
        <MarkCard
          {...card.shown}
          docked={docked}
          onPointerEnter={card.stay}
          onPointerLeave={card.leave}
        />
      )}
    </div>
  )
}
