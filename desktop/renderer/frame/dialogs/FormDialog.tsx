import {
  type ReactNode,
  type RefObject,
  type SubmitEvent,
  useId,
  useLayoutEffect,
  useRef,
} from 'react'
import buttons from '../controls/buttons.module.css'
import { Failure } from '../controls/Failure'
import { controlsIn } from '../controlsIn'
import dialogs from './dialogs.module.css'
import styles from './FormDialog.module.css'
import { giveFocusBack, returnTarget } from './returnFocus'
import { Veil } from './Veil'

interface FormDialogProps {
  title: string
  /** What the fields are for, in a sentence. */
  about: string
  /** The fields. */
  children: ReactNode
  /** What they come to, in words. */
  preview: ReactNode
  error: string
  /** A way out that stands apart from the others. */
  aside?: ReactNode
  save: string
  canSave: boolean
  onSave: () => void
  onClose: () => void
}

/** A few fields that are saved together. */
export function FormDialog(props: FormDialogProps) {
  const { title, about, children, preview, error, aside, save, canSave, onSave, onClose } = props
  const box = useRef<HTMLDivElement>(null)
  const id = useId()
  useFocusInside(box)

  function submit(event: SubmitEvent) {
    event.preventDefault()
    if (canSave) onSave()
  }

  return (
    <Veil onPressBeside={onClose} onEscape={onClose}>
      <div
        ref={box}
        role="dialog"
        aria-modal="true"
        aria-labelledby={id}
        tabIndex={-1}
        className={dialogs.prompt}
      >
        <h3 id={id} className={dialogs.title}>
          {title}
        </h3>
        <p className={dialogs.body}>{about}</p>
        <form onSubmit={submit} className={styles.form}>
          {children}
          <p className={styles.preview} aria-live="polite">
            {preview}
          </p>
          <Failure error={error} />
          <div className={styles.buttons}>
            {aside}
            <span className={styles.gap} />
            <button type="button" className={buttons.button} onClick={onClose}>
              Cancel
            </button>
            <button type="submit" className={buttons.primary} disabled={!canSave}>
              {save}
            </button>
          </div>
        </form>
      </div>
    </Veil>
  )
}

/** The first field has the focus; afterwards it is back where the dialog was asked for. */
function useFocusInside(box: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const asked = returnTarget()
    controlsIn(box.current)[0]?.focus()
    return () => giveFocusBack(asked)
  }, [box])
}
