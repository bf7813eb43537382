/*
 * Plays a looping tune and short effects, and keeps them in step with the state of the game.
 * Setters store their value and let follow start or pause the music, while cue plays an effect
 * only in the phases that allow one. Starts are asynchronous, so play asks once more after the
 * wait whether the clip is still wanted. A real failure to start switches the sound off and calls
 * back; enabling it again tries anew.
 */
import coffee from '../../assets/sounds/coffee.wav'
import hit from '../../assets/sounds/hit.wav'
import jump from '../../assets/sounds/jump.wav'
import tune from '../../assets/sounds/little-library.wav'
import score from '../../assets/sounds/score.wav'
import type { RunnerCue, RunnerPhase } from './RunnerEngine'

const EFFECTS: Record<RunnerCue, string> = { jump, score, hit, coffee }
const EFFECT_VOLUME = 0.25
const MUSIC_VOLUME = 0.14

type Clip = Pick<
  HTMLAudioElement,
  'play' | 'pause' | 'load' | 'removeAttribute' | 'paused' | 'currentTime' | 'volume' | 'loop'
>

interface Clips {
  music: Clip
  effects: Record<RunnerCue, Clip>
}

/** What is heard follows from the phase of the game and from the two switches. */
export class RunnerSound {
  private clips: Clips | undefined
  private enabled = false
  private musicWanted = true
  private phase: RunnerPhase = 'idle'
  private disposed = false

  constructor(
    private readonly createClip: (address: string) => Clip,
    private readonly failed: () => void,
  ) {}

  prepare(): void {
    if (this.clips || this.disposed) return
    const make = (address: string, volume: number) =>
      Object.assign(this.createClip(address), { volume })
    const effect = (cue: RunnerCue) => make(EFFECTS[cue], EFFECT_VOLUME)
    this.clips = {
      music: Object.assign(make(tune, MUSIC_VOLUME), { loop: true }),
      effects: {
        jump: effect('jump'),
        score: effect('score'),
        hit: effect('hit'),
        coffee: effect('coffee'),
      },
    }
  }

  setEnabled(enabled: boolean): void {
    if (this.disposed) return
    this.enabled = enabled
    try {
      if (enabled) this.prepare()
      else this.silence()
      this.follow()
    } catch {
      this.giveUp()
    }
  }

  setMusicEnabled(wanted: boolean): void {
    this.musicWanted = wanted
    this.follow()
  }

  setPhase(phase: RunnerPhase): void {
    // Coming from a pause is the same run, so the tune goes on where it stopped; from idle, losing
    // or over it is rewound.
    const isNewRun = phase === 'running' && this.phase !== 'paused' && this.phase !== 'running'
    if (isNewRun && this.clips) this.clips.music.currentTime = 0
    this.phase = phase
    this.follow()
  }

  cue(name: RunnerCue): void {
    if (!this.clips || !this.mayPlayEffects()) return
    const clip = this.clips.effects[name]
    // A cue repeated while its clip still sounds starts it over; with one clip for each cue, it
    // never overlaps itself.
    clip.currentTime = 0
    this.play(clip, () => this.mayPlayEffects())
  }

  /** Lets go of the media too: a clip that is only forgotten keeps its file open. */
  dispose(): void {
    this.disposed = true
    // With the sound marked off, a pending start that fails because its source is taken away
    // reports nothing.
    this.enabled = false
    for (const clip of this.allClips()) {
      clip.pause()
      clip.removeAttribute('src')
      clip.load()
    }
    this.clips = undefined
  }

  private mayPlayEffects(): boolean {
    return this.enabled && (this.phase === 'running' || this.phase === 'losing')
  }

  private mayPlayMusic(): boolean {
    return this.enabled && this.musicWanted && this.phase === 'running'
  }

  private allClips(): Clip[] {
    return this.clips ? [this.clips.music, ...Object.values(this.clips.effects)] : []
  }

  private silence(): void {
    for (const clip of this.allClips()) clip.pause()
  }

  private follow(): void {
    if (!this.enabled || !this.clips) return
    const { music } = this.clips
    // Leaving the run pauses the effects too, so the cue for a hit has to come after the phase has
    // become losing, or it would be cut off at once.
    if (this.phase !== 'running') this.silence()
    else if (!this.musicWanted) music.pause()
    else if (music.paused) this.play(music, () => this.mayPlayMusic())
  }

  /** Starting takes a moment, in which everything may have changed. */
  private async play(clip: Clip, stillWanted: () => boolean): Promise<void> {
    try {
      await clip.play()
      if (!stillWanted()) clip.pause()
    } catch (failure) {
      const interrupted = failure instanceof DOMException && failure.name === 'AbortError'
      // Of several starts that fail together, only the first gets here with the sound still on, so
      // the failure is told once. An AbortError means that the start was interrupted, as by a
      // pause.
      if (this.enabled && !interrupted) this.giveUp()
    }
  }

  private giveUp(): void {
    this.enabled = false
    this.silence()
    this.failed()
  }
}
