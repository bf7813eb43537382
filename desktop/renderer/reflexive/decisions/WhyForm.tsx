import type { FormEvent } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { GrowingField } from '../GrowingField'
import { useDesk, useThemeDesk } from '../themes/ThemeDesk'
import styles from './Decisions.module.css'

interface WhyFormProps {
  label: string
  /** What was done, in a few words. */
  change: string
  /** Where the desk keeps the words until they are stored. */
  answer: 'answer' | 'moveAnswer'
  onNote: (text: string) => Promise<void>
  onDismiss: () => void
}

/** Asks for the reason of a change. Words that can't be stored stay where they were written. */
export function WhyForm({ label, change, answer, onNote, onDismiss }: WhyFormProps) {
  const desk = useThemeDesk()
  const text = useDesk((state) => state[answer])
  const busy = useDesk((state) => state.busy)
  function submit(event: FormEvent) {
    event.preventDefault()
    if (text.trim()) void onNote(text.trim())
  }
  return (
    <form className={styles.form} onSubmit={submit}>
      <GrowingField
        label={label}
        placeholder={`${change}. What led you there?`}
        rows={2}
        value={text}
        change={(text) => desk.set({ [answer]: text })}
      />
      <div className={styles.actions}>
        <button type="submit" className={buttons.button} disabled={busy || !text.trim()}>
          Note it
        </button>
        <button type="button" className={buttons.quiet} onClick={onDismiss}>
          Not now
        </button>
      </div>
    </form>
  )
}
