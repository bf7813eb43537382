import { withKey } from './keyTokens'
import type { Page } from './Page'

/** Frames in which something new should be drawn, and the milliseconds that it is lit for. */
const FRAMES = 120
const LIT_FOR = 2600

let leave = () => {}

/** Lights up something new in its margin, and its words with it, as soon as they are drawn. */
export function landOn({ desk }: Page, key: string, kind: 'note' | 'statement'): void {
  leave()
  const item = `[data-margin-key="${CSS.escape(key)}"]`
  const places = [item, withKey(`data-${kind}-ids`, key)].join()
  let frame = 0
  let left = FRAMES
  const look = () => {
    if (desk.area?.querySelector(item)) {
      for (const part of desk.area.querySelectorAll(places)) part.setAttribute('data-landing', kind)
    } else if (left-- > 0) frame = requestAnimationFrame(look)
  }
  look()
  const end = () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
    for (const part of document.querySelectorAll('[data-landing]')) {
      part.removeAttribute('data-landing')
    }
  }
  const timer = setTimeout(end, LIT_FOR)
  leave = end
}
