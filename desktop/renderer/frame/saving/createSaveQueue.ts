import { Pause } from './Pause'

export type SaveState = 'saved' | 'saving' | 'error'

/** Milliseconds after which something that nobody types on is taken for whole. */
const REST = 3000

/** Stores one value, or fails with a sentence for the person at the screen. */
type Write<Value> = (value: Value) => Promise<unknown>

/**
 * Writes what is being edited after a pause, or after a few seconds without one, the latest value of each key alone.
 * A value that could not be written stays here until it is, or until a newer one takes its place.
 */
class SaveQueue<Value> {
  private readonly waiting = new Map<string, Value>()
  private readonly active = new Map<string, Value>()
  /** Each writes for one key until nothing waits for it. */
  private readonly runs = new Map<string, Promise<boolean>>()
  private readonly pauses = new Map<string, Pause>()
  /** Keys whose value waits until it is whole, whatever else is written. */
  private readonly held = new Set<string>()
  /** The oldest failure first. */
  private readonly errors = new Map<string, unknown>()
  private readonly listeners = new Set<() => void>()

  constructor(
    private readonly write: Write<Value>,
    private readonly delay: number,
  ) {}

  queue(key: string, value: Value): void {
    this.held.delete(key)
    this.pauseOf(key).extend(this.delay)
    this.wait(key, value)
  }

  /** For what would be of no use in pieces: only a flush writes it, or else a rest that says that it is whole. */
  hold(key: string, value: Value, { endsWithRest = false } = {}): void {
    this.held.add(key)
    if (endsWithRest) this.pauseOf(key).extend(REST, Number.POSITIVE_INFINITY)
    else this.pauseOf(key).cancel()
    this.wait(key, value)
  }

  /** For what could not be written under another key: it waits here now, with the reason. */
  refuse(key: string, value: Value, failure: unknown): void {
    this.hold(key, value)
    this.errors.set(key, failure)
    this.notify()
  }

  /** Writes now what waits, for one key or for all; false when any of it could not be written. */
  async flush(key?: string): Promise<boolean> {
    if (key !== undefined) return this.flushKey(key)
    const keys = new Set([...this.waiting.keys(), ...this.runs.keys()])
    const written = await Promise.all([...keys].map((each) => this.flushKey(each)))
    return written.every(Boolean)
  }

  /** The latest value that may not be stored yet. */
  peek(key: string): Value | undefined {
    return this.waiting.has(key) ? this.waiting.get(key) : this.active.get(key)
  }

  getError(key?: string): unknown {
    return key === undefined ? this.errors.values().next().value : this.errors.get(key)
  }

  getState(key?: string): SaveState {
    const holds = (map: ReadonlyMap<string, unknown>) =>
      key === undefined ? map.size > 0 : map.has(key)
    if (holds(this.errors)) return 'error'
    return holds(this.waiting) || holds(this.runs) ? 'saving' : 'saved'
  }

  /** Whether a value has yet to go out: none has while the last one is being written. */
  isWaiting(key: string): boolean {
    return this.waiting.has(key)
  }

  /** Whether values are on their way to where they are stored, and not only waiting for a pause. */
  isWriting(key: string): boolean {
    return this.runs.has(key)
  }

  /** Of all that isn't saved. */
  keys(): string[] {
    return [...new Set([...this.waiting.keys(), ...this.runs.keys()])]
  }

  /** Forgets what waits for a key: what it belongs to is gone. A write under way may still end. */
  drop(key: string): void {
    this.pauses.get(key)?.cancel()
    const all = [this.waiting, this.active, this.pauses, this.held, this.errors]
    for (const each of all) each.delete(key)
    this.notify()
  }

  /** Calls the listener after every change of state; the answer ends that. */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  private wait(key: string, value: Value): void {
    this.waiting.set(key, value)
    this.errors.delete(key)
    this.notify()
  }

  private pauseOf(key: string): Pause {
    const pause = this.pauses.get(key) ?? new Pause(() => void this.flush(key))
    this.pauses.set(key, pause)
    return pause
  }

  private flushKey(key: string): Promise<boolean> {
    this.pauses.get(key)?.cancel()
    this.pauses.delete(key)
    this.held.delete(key)
    const current = this.runs.get(key)
    if (current) return current
    if (!this.waiting.has(key)) return Promise.resolve(true)
    this.errors.delete(key)
    const run = this.writeWaiting(key)
    this.runs.set(key, run)
    this.notify()
    return run
  }

  private async writeWaiting(key: string): Promise<boolean> {
    // So that nobody who queues or flushes finds the write begun before they are done.
    await undefined
    let isWritten = true
    while (isWritten && this.waiting.has(key) && !this.held.has(key)) {
      const value = this.waiting.get(key) as Value
      this.waiting.delete(key)
      this.active.set(key, value)
      this.notify()
      try {
        await this.write(value)
      } catch (failure) {
        // Nobody waits for what was dropped meanwhile.
        if (!this.active.has(key)) continue
        isWritten = false
        if (!this.waiting.has(key)) this.waiting.set(key, value)
        this.errors.set(key, failure)
      }
      this.active.delete(key)
    }
    // In the same breath as the last look at what waits: nobody may join a run that has ended.
    this.runs.delete(key)
    this.notify()
    return isWritten
  }

  private notify(): void {
    for (const listener of this.listeners) listener()
  }
}

export type { SaveQueue }

export const createSaveQueue = <Value>(write: Write<Value>, delay = 800): SaveQueue<Value> =>
  new SaveQueue(write, delay)
