import { lift } from '../dialogs/topLayer'
import styles from './DragPreview.module.css'

/** Pixels beside the pointer, and from the window's edges. */
const OFFSET = 14
const INSET = 8
const LONGEST = 120

/** A small card with the words that are being moved. */
export class DragPreview {
  private readonly card = document.createElement('div')

  constructor(source: Element) {
    // biome-ignore lint/performance/useDomNodeTextContent: as it is seen, without tooltips that are hidden.
    const seen = source instanceof HTMLElement ? source.innerText : source.textContent
    const text = seen.replace(/\s+/g, ' ').trim() || 'Moving selection'
    this.card.textContent = [...text].slice(0, LONGEST).join('')
    this.card.className = styles.preview ?? ''
    this.card.ariaHidden = 'true'
    this.card.dataset.analysisDragPreview = 'true'
    document.body.append(this.card)
    lift(this.card)
  }

  follow(x: number, y: number): void {
    const { offsetWidth: width, offsetHeight: height, style } = this.card
    const left = Math.min(x + OFFSET, Math.max(0, innerWidth - width - INSET))
    const top = Math.min(y + OFFSET, Math.max(0, innerHeight - height - INSET))
    style.translate = `${left}px ${top}px`
  }

  show(accepted: boolean): void {
    this.card.style.opacity = accepted ? '1' : '0.8'
  }

  remove(): void {
    this.card.remove()
  }
}
