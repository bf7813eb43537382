import { type FormEvent, type KeyboardEvent, type RefObject, useEffect, useId } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import fields from '../frame/controls/fields.module.css'
import { giveFocusBack, returnTarget } from '../frame/dialogs/returnFocus'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { clockTime } from './clockTime'
import styles from './MomentComposer.module.css'
import type { ComposedMoment } from './useMomentComposer'

interface MomentComposerProps {
  moment: ComposedMoment
  /** Where it is written. */
  words: RefObject<HTMLTextAreaElement | null>
  isKeeping: boolean
  /** Something else was asked for while this is being written. */
  isInTheWay: boolean
  write: (text: string) => void
  keep: () => void
  close: () => void
}

/** Asks what the listener noticed, while the recording goes on. */
export function MomentComposer(props: MomentComposerProps) {
  const { moment, words, isKeeping, isInTheWay, write, keep, close } = props
  const { at, text, side, error } = moment
  const heading = useId()
  const steady = useSteadyFocus<HTMLFormElement>(() => words.current)
  useEffect(() => {
    const opener = returnTarget()
    const field = words.current
    field?.focus()
    // What a power cut has interrupted is gone on with.
    field?.setSelectionRange(field.value.length, field.value.length)
    return () => giveFocusBack(opener)
  }, [words])

  function pressKey(press: KeyboardEvent) {
    if (press.key === 'Escape') close()
    else if (press.key === 'Enter' && (press.metaKey || press.ctrlKey)) keep()
    else return
    press.preventDefault()
    press.stopPropagation()
  }
  function submit(event: FormEvent) {
    event.preventDefault()
    keep()
  }
  return (
    <form
      {...steady}
      className={styles.composer}
      data-side={side}
      aria-labelledby={heading}
      onSubmit={submit}
      onKeyDown={pressKey}
    >
      <strong id={heading}>A moment at {clockTime(at)}</strong>
      <textarea
        ref={words}
        className={fields.field}
        rows={3}
        aria-labelledby={heading}
        placeholder="What did you notice?"
        readOnly={isKeeping}
        value={text}
        onChange={({ target }) => write(target.value)}
      />
      <Failure error={error} safe="What you wrote stays here." />
      {isInTheWay && <p role="status">Keep or cancel this first.</p>}
      <div className={styles.actions}>
        <button type="button" className={buttons.quiet} onClick={close}>
          Cancel
        </button>
        <button type="submit" className={buttons.primary} disabled={isKeeping || !text.trim()}>
          {isKeeping ? 'Keeping…' : 'Keep it'}
        </button>
      </div>
    </form>
  )
}
