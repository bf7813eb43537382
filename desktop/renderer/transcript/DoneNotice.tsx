import buttons from '../frame/controls/buttons.module.css'
import { Notice } from '../frame/controls/Notice'
import { useGoesWhenLeft } from '../frame/controls/useGoesWhenLeft'
import styles from './DoneNotice.module.css'

/** Milliseconds that the notice stays once nobody holds it. */
const SHOWN_FOR = 6000

interface DoneNoticeProps {
  words: string
  undo?: (() => void) | undefined
  onGone: () => void
}

/** Tells what was done with a passage, over the lines and not between them. */
export function DoneNotice({ words, undo, onGone }: DoneNoticeProps) {
  const holding = useGoesWhenLeft(SHOWN_FOR, onGone)
  return (
    <div className={styles.notice} {...holding}>
      <Notice tone="ok">
        {words}
        {undo && (
          <button
            type="button"
            className={buttons.quiet}
            onClick={() => {
              onGone()
              undo()
            }}
          >
            Undo
          </button>
        )}
      </Notice>
    </div>
  )
}
