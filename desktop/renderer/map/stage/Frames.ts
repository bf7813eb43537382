/** Draws frame after frame for as long as there is something to move. */
export class Frames {
  private handle = 0
  private last = 0

  /** Is told how many milliseconds have passed, and answers whether it goes on. */
  constructor(private readonly draw: (milliseconds: number) => boolean) {}

  get isRunning(): boolean {
    return this.handle !== 0
  }

  start(): void {
    if (this.handle) return
    this.last = performance.now()
    this.handle = requestAnimationFrame(this.run)
  }

  stop(): void {
    cancelAnimationFrame(this.handle)
    this.handle = 0
  }

  private readonly run = (now: number) => {
    const passed = Math.max(0, now - this.last)
    this.last = now
    this.handle = 0
    if (this.draw(passed) && !this.handle) this.handle = requestAnimationFrame(this.run)
  }
}
