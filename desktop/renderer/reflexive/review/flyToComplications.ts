import type { Annotation } from '../../../shared/coding/annotations'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { FLIGHT } from '../themes/flyChip'
import styles from './flyToComplications.module.css'

/** Shows where a passage went that was just marked, if that place is in sight. */
export function flyToComplications({ id, quote }: Annotation): void {
  const words = document.querySelector(`[data-judged-passage="${CSS.escape(id)}"] blockquote`)
  const list = document.querySelector<HTMLElement>('[data-complications]')
  if (prefersReducedMotion() || !words || !list?.offsetParent) return
  const [from, to] = [words.getBoundingClientRect(), list.getBoundingClientRect()]
  const seen = list.offsetParent.getBoundingClientRect()
  if (to.bottom < seen.top || to.top > seen.bottom) return

  const card = document.createElement('div')
  card.className = styles.card ?? ''
  card.textContent = `“${quote.trim()}”`
  card.ariaHidden = 'true'
  Object.assign(card.style, {
    left: `${from.left}px`,
    top: `${from.top}px`,
    width: `${Math.min(from.width, to.width)}px`,
  })
  document.body.append(card)
  const away = `${to.left - from.left}px ${to.bottom - 20 - from.top}px`
  const flight = card.animate(
    [
      { translate: '0 0', opacity: 1 },
      { translate: away, opacity: 0.6 },
    ],
    FLIGHT,
  )
  flight.onfinish = flight.oncancel = () => card.remove()
}
