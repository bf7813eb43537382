import text from '../frame/controls/text.module.css'
import { useGoesWhenLeft } from '../frame/controls/useGoesWhenLeft'
import { friendlyError } from '../frame/errorWords'
import { doneAction, doneNotice, markDone } from './doneMarks'
import styles from './UndoDone.module.css'

/** Milliseconds that the notice stays once nobody holds it. */
const SHOWN_FOR = 8000

interface UndoDoneProps {
  transcriptId: string
  /** The interview as the view names it. */
  name: string
  /** What was just said. A view that says the opposite shows another notice: make this its key. */
  done: boolean
  /** Given true when the mark is taken back, false when the time is over. */
  onGone: (undone: boolean) => void
  onError: (sentence: string) => void
}

/** Stands beside an interview just after its mark was said, and takes it back. */
export function UndoDone({ transcriptId, name, done, onGone, onError }: UndoDoneProps) {
  const holding = useGoesWhenLeft(SHOWN_FOR, () => onGone(false))

  function undo() {
    onGone(true)
    markDone(transcriptId, !done).catch((failure) => onError(friendlyError(failure)))
  }

  return (
    <span role="status" data-kw-done-undo="" className={styles.notice} {...holding}>
      <span className={text.forSpeech}>{doneNotice(name, done)}</span>
      <button
        type="button"
        title={`Undo: ${doneAction(!done)}`}
        className={styles.undo}
        onClick={undo}
      >
        Undo
      </button>
    </span>
  )
}
