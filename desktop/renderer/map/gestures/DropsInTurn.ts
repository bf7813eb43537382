import type { MapHost } from '../MapHost'

/**
 * Quick hands drop the next node while the last one is still being stored. Each drop is carried out in its turn, with
 * the screen as it is by then.
 */
export class DropsInTurn {
  private last: Promise<unknown> = Promise.resolve()
  private waiting: (() => void)[] = []

  constructor(private readonly stage: { readonly host: MapHost }) {}

  add(drop: (host: MapHost) => unknown): void {
    const { stage } = this
    const inTurn = async () => {
      if (stage.host.isBusy) await new Promise<void>((go) => this.waiting.push(go))
      await drop(stage.host)
    }
    // The screen tells itself what has failed.
    this.last = this.last.then(inTurn).catch(() => undefined)
  }

  /** Hears of everything that is drawn anew. */
  goOn(): void {
    if (!this.stage.host.isBusy) for (const go of this.waiting.splice(0)) go()
  }
}
