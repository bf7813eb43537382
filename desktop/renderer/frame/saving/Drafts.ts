const everywhere: Drafts<unknown>[] = []

/** For a study that was deleted, by its id, or an interview, by that of its study with a colon and its own. */
export function removeDraftsOf(owner: string): void {
  for (const drafts of everywhere) drafts.removeOf(owner)
}

/**
 * What is written and belongs to nothing that is stored yet, by keys that begin with the id of its project and a colon.
 * It lives as long as the page, and closing that is asked about while any of it is left.
 */
export class Drafts<Value> {
  private readonly drafts = new Map<string, Value>()
  private readonly listeners = new Set<() => void>()
  /** Makes the main process ask before the page goes, and the drafts with it. */
  private readonly hold = (event: BeforeUnloadEvent): void => event.preventDefault()

  constructor() {
    everywhere.push(this)
  }

  get(key: string): Value | undefined {
    return this.drafts.get(key)
  }

  /** Those that begin so. */
  keys(start: string): string[] {
    return [...this.drafts.keys()].filter((key) => key.startsWith(start))
  }

  set(key: string, draft: Value): void {
    this.drafts.set(key, draft)
    this.changed()
  }

  remove(key: string): void {
    this.drafts.delete(key)
    this.changed()
  }

  /** Those of one study or interview: see `removeDraftsOf`. */
  removeOf(owner: string): void {
    for (const key of this.keys(`${owner}:`)) this.drafts.delete(key)
    this.changed()
  }

  /** Calls the listener after every change; the answer ends that. */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  private changed(): void {
    if (this.drafts.size > 0) addEventListener('beforeunload', this.hold)
    else removeEventListener('beforeunload', this.hold)
    for (const listener of this.listeners) listener()
  }
}
