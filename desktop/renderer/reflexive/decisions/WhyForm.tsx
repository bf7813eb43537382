/*
 * Asks for a reason and hands the trimmed words to the caller to store. The words themselves
 * belong to the caller: each change goes out through `onWrite` and comes back as `answer`, so the
 * form empties nothing after noting. It goes away when the caller stops drawing it.
 */
import { type FormEvent, useLayoutEffect, useRef } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { hasFocusWithin } from '../../frame/keepBusyFocus'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { GrowingField } from '../GrowingField'
import { focusTheme } from '../themes/showTheme'
import styles from './Decisions.module.css'

interface WhyFormProps {
  themeId: string
  label: string
  /** What was done, in a few words. */
  change: string
  answer: string
  onWrite: (answer: string) => void
  onNote: (text: string) => Promise<void>
  onDismiss: () => void
}

/** Asks for the reason of a change. Words that can't be stored stay where they were written. */
export function WhyForm(props: WhyFormProps) {
  const { themeId, label, change, answer, onWrite, onNote, onDismiss } = props
  const isNoting = useRef(false)
  async function submit(event: FormEvent) {
    event.preventDefault()
    // A ref takes effect at once, so a second submit is stopped even before React draws again.
    // `onNote` has to resolve also when storing fails, since only then can the form be sent again.
    if (isNoting.current || !answer.trim()) return
    isNoting.current = true
    await onNote(answer.trim())
    isNoting.current = false
  }
  const form = useRef<HTMLFormElement>(null)
  useLayoutEffect(() => {
    // The element is held here because the ref may be empty by the time of the cleanup. A layout
    // effect cleans up while the form is still in the document, so the focus can still be found in
    // it and led to the theme.
    const { current: shown } = form
    return () => {
      if (hasFocusWithin(shown)) onceDrawn(() => focusTheme(themeId))
    }
  }, [themeId])
  return (
    <form ref={form} className={styles.form} onSubmit={submit}>
      <GrowingField
        label={label}
        placeholder={`${change}. What led you there?`}
        rows={2}
        value={answer}
        change={onWrite}
      />
      <div className={styles.actions}>
        <button type="submit" className={buttons.button} disabled={!answer.trim()}>
          Note it
        </button>
        <button type="button" className={buttons.quiet} onClick={onDismiss}>
          Not now
        </button>
      </div>
    </form>
  )
}
