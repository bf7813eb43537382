import { keepEqual } from '../../shared/plain/keepEqual'
import type { AnalysisFileName } from '../../shared/study/analysisFileNames'
import { friendlyError } from '../frame/errorWords'

/** What the page knows of something that is stored. */
export interface Stored<Value> {
  /** None until it has been read. */
  readonly value?: Value
  /** Why it could not be read the last time, for the person at the screen. What was read before stays. */
  readonly error?: string
  /** Reads it again; done once that is shown. */
  readonly reload: () => Promise<void>
}

interface Source<Ids extends string[], Value> {
  read: (...ids: Ids) => Promise<Value>
  /** How the names of the files begin that it is read from, as undo steps write them. */
  files?: readonly (AnalysisFileName | 'transcripts/')[]
  /** For what changes without a request of the page; the answer ends that. */
  listen?: (changed: () => void) => () => void
}

interface Copy<Ids extends string[], Value> {
  readonly ids: Ids
  readonly listeners: Set<() => void>
  readonly reload: () => Promise<void>
  state: Stored<Value>
  reading?: Promise<void>
  /** What is stored may be newer than the answer on its way. */
  isOutdated: boolean
}

const UNREAD: Stored<never> = { reload: async () => undefined }

/**
 * One copy of something stored for each study, or for each of its interviews. It is read when the first part
 * of the page shows it, shared by all that do, and let go with the last.
 */
export class StoredCopies<Ids extends string[], Value> {
  private readonly copies = new Map<string, Copy<Ids, Value>>()
  private stopListening: (() => void) | undefined

  constructor(private readonly source: Source<Ids, Value>) {}

  get(ids: Ids): Stored<Value> {
    return this.find(ids)?.state ?? UNREAD
  }

  /** Keeps the copy, and calls the listener whenever it has changed; the answer ends both. */
  subscribe(ids: Ids, listener: () => void): () => void {
    const copy = this.find(ids) ?? this.begin(ids)
    copy.listeners.add(listener)
    if (copy.state.value === undefined) void this.read(copy)
    return () => {
      copy.listeners.delete(listener)
      // The next screen takes over in the same breath what both of them show.
      queueMicrotask(() => this.letGo(copy))
    }
  }

  /** For what isn't drawn: the copy, or what is read when nobody shows one. */
  async latest(...ids: Ids): Promise<Value> {
    const stop = this.subscribe(ids, () => undefined)
    try {
      await this.find(ids)?.reading
      const { value, error } = this.get(ids)
      if (value === undefined) throw new Error(error)
      return value
    } finally {
      stop()
    }
  }

  /** Lays a change that is stored over the copy, so that nothing has to be read. */
  change(ids: Ids, next: (value: Value) => Value): void {
    const copy = this.find(ids)
    if (!copy) return
    copy.isOutdated = true
    const { value } = copy.state
    if (value !== undefined) this.show(copy, { ...copy.state, value: next(value) })
  }

  /** What is stored has changed: whatever is shown of it is read again. */
  expire(): void {
    for (const copy of this.copies.values()) {
      copy.isOutdated = true
      void this.read(copy)
    }
  }

  /** Reads again what couldn't be read the last time. */
  retry(): void {
    for (const copy of this.copies.values()) {
      if (copy.state.error !== undefined) void this.read(copy)
    }
  }

  isReadFrom(files: readonly string[]): boolean {
    return files.some((file) => this.source.files?.some((start) => file.startsWith(start)))
  }

  private find(ids: Ids): Copy<Ids, Value> | undefined {
    return this.copies.get(ids.join('/'))
  }

  private begin(ids: Ids): Copy<Ids, Value> {
    const copy: Copy<Ids, Value> = {
      ids,
      listeners: new Set(),
      reload: () => this.read(copy),
      state: UNREAD,
      isOutdated: false,
    }
    if (this.copies.size === 0) this.stopListening = this.source.listen?.(() => this.expire())
    this.copies.set(ids.join('/'), copy)
    return copy
  }

  private letGo(copy: Copy<Ids, Value>): void {
    if (copy.listeners.size > 0 || this.find(copy.ids) !== copy) return
    this.copies.delete(copy.ids.join('/'))
    if (this.copies.size === 0) this.stopListening?.()
  }

  /** Whoever asks while an answer is on its way waits for that one. */
  private read(copy: Copy<Ids, Value>): Promise<void> {
    copy.reading ??= this.readLatest(copy)
    return copy.reading
  }

  private async readLatest(copy: Copy<Ids, Value>): Promise<void> {
    const { reload } = copy
    let state: Stored<Value>
    do {
      copy.isOutdated = false
      state = await this.source.read(...copy.ids).then(
        (value) => ({ value: keepEqual(copy.state.value, value), reload }),
        (failure) => ({ ...copy.state, error: friendlyError(failure), reload }),
      )
    } while (copy.isOutdated && copy.listeners.size > 0)
    // In the same breath as the last look: nobody may wait for a reading that has ended.
    copy.reading = undefined
    this.show(copy, state)
  }

  private show(copy: Copy<Ids, Value>, state: Stored<Value>): void {
    const { value, error } = copy.state
    if (value === state.value && error === state.error) return
    copy.state = state
    for (const listener of copy.listeners) listener()
  }
}
