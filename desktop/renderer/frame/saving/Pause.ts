/** Milliseconds that words wait at most to be stored: a power cut costs no more of them. */
const LONGEST_WAIT = 5000

/** Ends once nothing new came for a while. Typing that never rests doesn't keep it from ending. */
export class Pause {
  private timer: ReturnType<typeof setTimeout> | undefined
  private begun: number | undefined

  constructor(private readonly ended: () => void) {}

  /** Something new came: waits for so many milliseconds from now, and for `longest` in all. */
  extend(wait: number, longest = LONGEST_WAIT): void {
    const now = performance.now()
    this.begun ??= now
    clearTimeout(this.timer)
    this.timer = setTimeout(
      () => {
        this.cancel()
        this.ended()
      },
      Math.min(wait, this.begun + longest - now),
    )
  }

  cancel(): void {
    clearTimeout(this.timer)
    this.begun = undefined
  }
}
