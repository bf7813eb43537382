import text from './text.module.css'
import styles from './UndoBeside.module.css'
import { useGoesWhenLeft } from './useGoesWhenLeft'

/** Milliseconds that it stays once nobody holds it. */
const SHOWN_FOR = 8000

interface UndoBesideProps {
  /** What was just done, for whoever can't see it. */
  said: string
  title?: string
  onUndo: () => void
  onGone: () => void
}

/** Stands for a while beside something that was just ticked or marked, and takes that back. */
export function UndoBeside({ said, title, onUndo, onGone }: UndoBesideProps) {
  const holding = useGoesWhenLeft(SHOWN_FOR, onGone)
  return (
    <span role="status" className={styles.notice} {...holding}>
      <span className={text.forSpeech}>{said}</span>
      <button type="button" title={title} className={styles.undo} onClick={onUndo}>
        Undo
      </button>
    </span>
  )
}
