/** One action to come, or none. */
export class Delay {
  private timer = 0

  /** Does nothing while an action is still to come. */
  begin(milliseconds: number, action: () => void): void {
    if (this.timer) return
    this.timer = window.setTimeout(() => {
      this.timer = 0
      action()
    }, milliseconds)
  }

  stop(): void {
    clearTimeout(this.timer)
    this.timer = 0
  }
}
