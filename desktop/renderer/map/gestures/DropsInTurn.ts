import { isUndoKey } from '../../frame/isUndoKey'
import { takesTyping } from '../../frame/takesTyping'
import type { MapHost } from '../MapHost'

type Drop = (host: MapHost) => unknown

/**
 * Quick hands drop the next node while the last one is still being stored. Each drop is carried out in its turn, with
 * the screen as it is by then.
 */
export class DropsInTurn {
  private readonly waiting: Drop[] = []
  private isAtWork = false

  constructor(private readonly stage: { readonly host: MapHost }) {}

  add(drop: Drop): void {
    this.waiting.push(drop)
    void this.goOn()
  }

  /** Also whenever the screen is drawn anew: it may have been busy. */
  async goOn(): Promise<void> {
    const { host } = this.stage
    const next = this.isAtWork || host.isBusy ? undefined : this.waiting.shift()
    if (!next) return
    this.isAtWork = true
    try {
      await next(host)
    } catch {
      // The screen tells itself what has failed.
    }
    this.isAtWork = false
    return this.goOn()
  }

  /** What was dropped last is what an undo is meant for, also before it was carried out. */
  readonly undo = (event: KeyboardEvent): void => {
    if (!isUndoKey(event) || event.shiftKey || takesTyping(event.target as Element)) return
    if (!this.waiting.pop()) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }
}
