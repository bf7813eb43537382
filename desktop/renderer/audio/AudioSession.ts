import { clamp } from '../../shared/plain/clamp'

/** In the order in which a player steps through them; after the last comes the first. */
export const PLAYBACK_SPEEDS: readonly number[] = [1, 1.25, 1.5, 2, 0.75]

export interface AudioSnapshot {
  /** The loaded recording's address; empty for none. */
  readonly src: string
  /** Seconds. */
  readonly time: number
  /** Seconds; 0 until it is known. */
  readonly duration: number
  readonly playing: boolean
  readonly rate: number
  /** Counts every seek since the page was opened, so that whoever made one notices the next. */
  readonly seekRevision: number
  /** The recording could not be loaded or played. */
  readonly error: boolean
}

type SeekListener = (src: string, seconds: number) => void

/** Seconds before the end at which a seek to the end lands: at the very end nothing would play. */
const LAST_MOMENT = 0.01

/**
 * Plays one recording at a time, for every screen, and remembers for each where it was left. A seek made before
 * the element can take it is held until it can.
 */
class AudioSession {
  private snapshot: AudioSnapshot = {
    src: '',
    time: 0,
    duration: 0,
    playing: false,
    rate: 1,
    seekRevision: 0,
    error: false,
  }
  private held: { time: number; play: boolean } | undefined
  /** Raised with every load: what is answered to an earlier one counts no more. */
  private generation = 0
  /** Seconds, by recording. */
  private readonly positions = new Map<string, number>()
  private readonly changeListeners = new Set<() => void>()
  private readonly seekListeners = new Set<SeekListener>()
  private readonly attached = new AbortController()

  constructor(readonly audio: HTMLAudioElement) {
    const on = (type: keyof HTMLMediaElementEventMap, listener: () => void) =>
      audio.addEventListener(type, listener, { signal: this.attached.signal })
    const followTime = () => {
      if (!this.held) this.moveTo(audio.currentTime)
    }
    // One that was paused again at once still reports that it began.
    on('play', () => !audio.paused && this.publish({ playing: true, error: false }))
    on('pause', () => this.publish({ playing: false }))
    on('ended', () => this.moveTo(audio.currentTime, { playing: false }))
    on('timeupdate', followTime)
    on('seeked', followTime)
    on('durationchange', () => this.publish({ duration: this.knownDuration() ?? 0 }))
    on('loadedmetadata', () => {
      audio.playbackRate = this.snapshot.rate
      this.publish({ duration: this.knownDuration() ?? 0 })
      this.land()
    })
    on('error', () => {
      this.held = undefined
      this.publish({ playing: false, error: true })
    })
  }

  /** Loads a recording, paused where it was left; one that failed is tried again. */
  activate(src: string): void {
    if (!src || (src === this.snapshot.src && !this.snapshot.error)) return
    const time = this.position(src)
    this.generation++
    this.audio.pause()
    this.held = { time, play: false }
    this.audio.src = src
    this.audio.load()
    this.publish({ src, time, duration: 0, playing: false, error: false })
  }

  /** With `play`, plays from there; without, goes on as before. Only a deliberate seek is announced. */
  seek(seconds: number, play: boolean, deliberate = true): void {
    const { src, seekRevision } = this.snapshot
    if (!src || !Number.isFinite(seconds) || seconds < 0) return
    this.held = { time: seconds, play }
    this.moveTo(seconds, { error: false, seekRevision: seekRevision + 1 })
    if (deliberate) for (const listener of this.seekListeners) listener(src, seconds)
    this.land()
  }

  pause(): void {
    if (this.held) this.held.play = false
    this.audio.pause()
    this.publish({ playing: false })
  }

  toggle(): void {
    if (this.isToPlay()) {
      this.pause()
    } else if (this.held) {
      this.held.play = true
      this.land()
    } else {
      this.play()
    }
  }

  /** Moves along the recording, which goes on playing if it does. */
  scrub(seconds: number): void {
    const end = this.snapshot.duration || Infinity
    this.seek(clamp(seconds, 0, end), this.isToPlay())
  }

  /** For every recording from now on. */
  setRate(rate: number): void {
    if (!PLAYBACK_SPEEDS.includes(rate)) return
    this.audio.playbackRate = rate
    this.publish({ rate })
  }

  /** Seconds at which a recording is, or was left. */
  position(src: string): number {
    return this.positions.get(src) ?? 0
  }

  readonly getSnapshot = (): AudioSnapshot => this.snapshot

  readonly subscribe = (listener: () => void): (() => void) => {
    this.changeListeners.add(listener)
    return () => this.changeListeners.delete(listener)
  }

  /** Tells of each deliberate seek; the answer ends that. */
  onSeek(listener: SeekListener): () => void {
    this.seekListeners.add(listener)
    return () => this.seekListeners.delete(listener)
  }

  dispose(): void {
    this.generation++
    this.held = undefined
    this.attached.abort()
    this.audio.pause()
    this.changeListeners.clear()
    this.seekListeners.clear()
  }

  /** Brings a held seek to the element, if that can take it by now. */
  private land(): void {
    const { held, audio } = this
    if (!held || audio.readyState < HTMLMediaElement.HAVE_METADATA) return
    const duration = this.knownDuration()
    const latest = duration === undefined ? Infinity : Math.max(0, duration - LAST_MOMENT)
    const time = Math.min(held.time, latest)
    try {
      audio.currentTime = time
    } catch {
      return // Held until the next attempt.
    }
    this.held = undefined
    this.moveTo(time)
    if (held.play) this.play()
  }

  private async play(): Promise<void> {
    const { generation } = this
    try {
      await this.audio.play()
    } catch (refusal) {
      // A pause or another recording came between.
      const isInterrupted = refusal instanceof DOMException && refusal.name === 'AbortError'
      if (isInterrupted || generation !== this.generation) return
      this.publish({ playing: false, error: true })
    }
  }

  private readonly isToPlay = () => this.snapshot.playing || this.held?.play === true

  private knownDuration(): number | undefined {
    const { duration } = this.audio
    return Number.isFinite(duration) ? duration : undefined
  }

  private moveTo(time: number, patch: Partial<AudioSnapshot> = {}): void {
    const { src } = this.snapshot
    if (src) this.positions.set(src, time)
    this.publish({ ...patch, time })
  }

  private publish(patch: Partial<AudioSnapshot>): void {
    this.snapshot = { ...this.snapshot, ...patch }
    for (const listener of this.changeListeners) listener()
  }
}

export type { AudioSession }

export const createAudioSession = (audio: HTMLAudioElement): AudioSession => new AudioSession(audio)
