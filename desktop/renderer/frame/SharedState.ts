import { useSyncExternalStore } from 'react'

/** What the parts of a screen share, so that none of them has to hand it on. */
export class SharedState<State extends object> {
  private readonly listeners = new Set<() => void>()

  constructor(private state: State) {}

  readonly get = (): State => this.state

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  set(patch: Partial<State>): void {
    const names = Object.keys(patch) as (keyof State)[]
    if (names.every((name) => this.state[name] === patch[name])) return
    this.state = { ...this.state, ...patch }
    for (const listener of this.listeners) listener()
  }
}

/** A part of what is shared. Whoever takes one is drawn again only when it changes. */
export const usePart = <State extends object, Part>(
  shared: SharedState<State>,
  select: (state: State) => Part,
): Part => useSyncExternalStore(shared.subscribe, () => select(shared.get()))
