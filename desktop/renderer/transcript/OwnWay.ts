/** Milliseconds for which whoever looks around in a text is left where they are. */
const LEFT_ALONE = 7000

/** Whether the person goes their own way through a text: then nothing that is heard moves it. */
export class OwnWay {
  private until = 0

  get isTaken(): boolean {
    return performance.now() < this.until
  }

  readonly take = (): void => {
    this.until = performance.now() + LEFT_ALONE
  }

  end(): void {
    this.until = 0
  }
}
