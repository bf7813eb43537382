/** Chance that comes out the same each time, so that two runs make the same study. */
export class Chance {
  #state: number
  /** What is left of each list that is gone through without repeating anything. */
  readonly #left = new Map<readonly unknown[], unknown[]>()

  constructor(seed: number) {
    this.#state = seed
  }

  #bits(): number {
    this.#state = (this.#state + 0x6d2b79f5) | 0
    let mixed = Math.imul(this.#state ^ (this.#state >>> 15), 1 | this.#state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return (mixed ^ (mixed >>> 14)) >>> 0
  }

  between(low: number, high: number): number {
    return low + (this.#bits() / 2 ** 32) * (high - low)
  }

  /** True once in so many times. */
  oneIn(times: number): boolean {
    return this.between(0, times) < 1
  }

  pick<Item>(items: readonly Item[]): Item {
    return items[Math.floor(this.between(0, items.length))] as Item
  }

  /** Like cards from a pack: nothing comes twice until everything has come once. */
  draw<Item>(items: readonly Item[]): Item {
    const known = this.#left.get(items) as Item[] | undefined
    const left = known?.length ? known : [...items]
    this.#left.set(items, left)
    return left.splice(Math.floor(this.between(0, left.length)), 1)[0] as Item
  }

  uuid(): string {
    const digits = Array.from({ length: 4 }, () => this.#bits().toString(16).padStart(8, '0'))
    return digits.join('').replace(/^(.{8})(.{4}).(.{3}).(.{3})/, '$1-$2-4$3-8$4-')
  }
}
