export type SaveState = 'saved' | 'saving' | 'error'

/** Stores one value, or fails with a sentence for the person at the screen. */
type Write<Value> = (value: Value) => Promise<unknown>

/**
 * Writes what is being edited after a pause, the latest value of each key alone. A value that could not
 * be written stays here until it is, or until a newer one takes its place.
 */
class SaveQueue<Value> {
  private readonly waiting = new Map<string, Value>()
  private readonly active = new Map<string, Value>()
  /** Each writes for one key until nothing waits for it. */
  private readonly runs = new Map<string, Promise<boolean>>()
  private readonly timers = new Map<string, ReturnType<typeof setTimeout>>()
  /** Keys whose value waits for a flush, whatever else is written. */
  private readonly held = new Set<string>()
  /** The oldest failure first. */
  private readonly errors = new Map<string, unknown>()
  private readonly listeners = new Set<() => void>()

  constructor(
    private readonly write: Write<Value>,
    private readonly delay: number,
  ) {}

  queue(key: string, value: Value): void {
    this.hold(key, value)
    this.held.delete(key)
    this.timers.set(
      key,
      setTimeout(() => this.flush(key), this.delay),
    )
  }

  /** For what would be of no use in pieces: no pause writes it, only a flush. */
  hold(key: string, value: Value): void {
    clearTimeout(this.timers.get(key))
    this.timers.delete(key)
    this.waiting.set(key, value)
    this.held.add(key)
    this.errors.delete(key)
    this.notify()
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
    clearTimeout(this.timers.get(key))
    const all = [this.waiting, this.active, this.timers, this.held, this.errors]
    for (const each of all) each.delete(key)
    this.notify()
  }

  /** Calls the listener after every change of state; the answer ends that. */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  private flushKey(key: string): Promise<boolean> {
    clearTimeout(this.timers.get(key))
    this.timers.delete(key)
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
