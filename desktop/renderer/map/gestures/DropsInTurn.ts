import { isUndoKey } from '../../frame/isUndoKey'
import { finishBeforeClosing } from '../../frame/saving/lastWrites'
import { takesTyping } from '../../frame/takesTyping'
import type { MapHost } from '../MapHost'

interface Drop {
  carryOut: (host: MapHost) => unknown
  end: () => void
}

/**
 * Quick hands drop the next node while the last one is still being stored. Each drop is carried out in its turn, with
 * the screen as it is by then.
 */
export class DropsInTurn {
  private readonly waiting: Drop[] = []
  private isAtWork = false
  private isLeft = false

  constructor(private readonly stage: { readonly host: MapHost }) {}

  add(carryOut: Drop['carryOut']): void {
    void finishBeforeClosing(new Promise<void>((end) => this.waiting.push({ carryOut, end })))
    void this.goOn()
  }

  /** Also whenever the screen is drawn anew: it may have been busy. */
  async goOn(): Promise<void> {
    const { host } = this.stage
    if (this.isAtWork) return
    if (host.isBusy) {
      if (this.isLeft) for (const { end } of this.waiting.splice(0)) end()
      return
    }
    const next = this.waiting.shift()
    if (!next) return
    this.isAtWork = true
    try {
      await next.carryOut(host)
    } catch {
      // The screen tells itself what has failed.
    }
    next.end()
    this.isAtWork = false
    return this.goOn()
  }

  /** The map has gone. If its screen was busy, nobody says when it no longer is, and the window would wait for ever. */
  leave(): void {
    this.isLeft = true
    void this.goOn()
  }

  /** What was dropped last is what an undo is meant for, also before it was carried out. */
  readonly undo = (event: KeyboardEvent): void => {
    if (!isUndoKey(event) || event.shiftKey || takesTyping(event.target as Element)) return
    const last = this.waiting.pop()
    if (!last) return
    last.end()
    event.preventDefault()
    event.stopImmediatePropagation()
  }
}
