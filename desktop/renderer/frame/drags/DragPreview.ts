import { lift } from '../dialogs/topLayer'
import styles from './DragPreview.module.css'

/** Pixels beside the pointer, and from the window's edges. */
const OFFSET = 14
const INSET = 8
const LONGEST = 120

const CARRIED = 'text/kw-carried'

/** For the start of a drag: what the card beside the pointer says, and of how many things that are carried. */
export function nameCarried(dragged: DataTransfer, words: string, count = 1): void {
  const start = [...words].slice(0, LONGEST).join('')
  dragged.setData(CARRIED, count > 1 ? `${start}\nand ${count - 1} more` : start)
}

/** A small card with the words that are being moved. */
export class DragPreview {
  private readonly card = document.createElement('div')

  constructor(dragged: DataTransfer) {
    this.card.textContent = dragged.getData(CARRIED) || 'Moving selection'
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
