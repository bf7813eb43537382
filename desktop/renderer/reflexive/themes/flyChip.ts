import { onceDrawn } from '../../frame/motion/onceDrawn'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { findTheme } from './showTheme'

/** How things move in this studio to where they now belong. */
export const FLIGHT = { duration: 240, easing: 'cubic-bezier(.2,.8,.2,1)' } as const

/** Shows that a code went from its row in the list to the theme it was added to. */
export function flyChip(codeId: string, themeId: string, from: DOMRect): void {
  if (prefersReducedMotion()) return
  onceDrawn(() => {
    const tag = findTheme('card', themeId)?.querySelector<HTMLElement>(
      `[data-chip-code="${CSS.escape(codeId)}"]`,
    )
    if (!tag) return
    const { left, top, width, height } = tag.getBoundingClientRect()
    // A copy, as the tag itself would stay within the part that scrolls.
    const copy = tag.cloneNode(true) as HTMLElement
    Object.assign(copy.style, {
      ...{ position: 'fixed', zIndex: '60', pointerEvents: 'none' },
      ...{ left: `${left}px`, top: `${top}px`, width: `${width}px` },
    })
    copy.setAttribute('aria-hidden', 'true')
    document.body.append(copy)
    tag.style.visibility = 'hidden'
    const x = from.left + 12 - left
    const y = from.top + from.height / 2 - top - height / 2
    const flight = copy.animate(
      [
        { translate: `${x}px ${y}px`, opacity: 0.55 },
        { translate: '0 0', opacity: 1 },
      ],
      FLIGHT,
    )
    flight.onfinish = flight.oncancel = () => {
      copy.remove()
      tag.style.visibility = ''
    }
  })
}
