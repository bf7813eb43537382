import { UndoBeside } from '../frame/controls/UndoBeside'
import { friendlyError } from '../frame/errorWords'
import { doneAction, doneNotice, markDone } from './doneMarks'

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
  function undo() {
    onGone(true)
    markDone(transcriptId, !done).catch((failure) => onError(friendlyError(failure)))
  }
  return (
    <UndoBeside
      said={doneNotice(name, done)}
      title={`Undo: ${doneAction(!done)}`}
      onUndo={undo}
      onGone={() => onGone(false)}
    />
  )
}
