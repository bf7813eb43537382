import { type ReactNode, useState } from 'react'
import styles from './LongText.module.css'

/** Letters that are more than the lines to which a text is cut. */
const LONG = 700

interface LongTextProps {
  text: string
  /** Draws the text. While only its beginning is shown, the element around it needs the class. */
  children: (cut: string) => ReactNode
}

/** A whole answer among other things: its first lines, until all of it is asked for. */
export function LongText({ text, children }: LongTextProps) {
  const [isWhole, setWhole] = useState(false)
  if (text.length <= LONG) return children('')
  return (
    <>
      {children(isWhole ? '' : `${styles.cut}`)}
      <button
        type="button"
        aria-expanded={isWhole}
        className={styles.more}
        onClick={() => setWhole(!isWhole)}
      >
        {isWhole ? 'Show less' : 'Show all'}
      </button>
    </>
  )
}
