/*
 * Shows the first waiting question of `confirmQuestions` as an alert dialog, and nothing while
 * none waits. The confirming button, or Enter in the field, answers yes; the other button, Escape
 * and a press beside the dialog answer no, also for a notice with a single button. An answer takes
 * the question out of the queue, and the host then renders the next.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import buttons from '../controls/buttons.module.css'
import fields from '../controls/fields.module.css'
import { type ConfirmRequest, confirmQuestions } from './confirmDialog'
import styles from './dialogs.module.css'
import { useQuestion } from './Questions'
import { Veil } from './Veil'

/** Shows what `confirmDialog` asks. Mounted once, by the shell. */
export function ConfirmHost() {
  const question = useQuestion(confirmQuestions)
  // The id as key gives each question a fresh box. Without it, a typed word would stay for the
  // next question, and the effect that sets the focus would not run again.
  return question && <ConfirmBox key={question.id} {...question} />
}

interface ConfirmBoxProps {
  request: ConfirmRequest
  answer: (confirmed: boolean) => void
}

function ConfirmBox({ request, answer }: ConfirmBoxProps) {
  const { title, body, confirmLabel, cancelLabel = 'Cancel', danger, typedWord, alone } = request
  const [typed, setTyped] = useState('')
  // Without a `typedWord` a yes is possible from the start. Otherwise the match is exact, so
  // `delete` does not do for `DELETE`. The button and Enter in the field both depend on this.
  const ready = typedWord === undefined || typed === typedWord
  const box = useRef<HTMLDivElement>(null)
  const field = useRef<HTMLInputElement>(null)

  // Without a field the box itself takes the focus and not a button, so an Enter pressed right
  // after opening confirms nothing.
  useLayoutEffect(() => (field.current ?? box.current)?.focus(), [])

  return (
    <Veil onPressBeside={() => answer(false)} onEscape={() => answer(false)}>
      <div
        ref={box}
        role="alertdialog"
        aria-modal="true"
        aria-labelledby="kw-confirm-title"
        aria-describedby={body ? 'kw-confirm-body' : undefined}
        tabIndex={-1}
        className={styles.confirm}
      >
        <h3 id="kw-confirm-title" className={styles.title}>
          {title}
        </h3>
        {body && (
          <div id="kw-confirm-body" className={styles.body}>
            {typeof body === 'string' ? <p>{body}</p> : body}
          </div>
        )}
        {typedWord !== undefined && (
          <div className={fields.group}>
            <label htmlFor="kw-confirm-typed" className={fields.label}>
              Type {typedWord} to confirm
            </label>
            <input
              ref={field}
              id="kw-confirm-typed"
              className={fields.field}
              autoComplete="off"
              spellCheck={false}
              value={typed}
              onChange={(event) => setTyped(event.target.value)}
              onKeyDown={(event) => event.key === 'Enter' && ready && answer(true)}
            />
          </div>
        )}
        <div className={styles.buttons}>
          {!alone && (
            <button type="button" className={buttons.button} onClick={() => answer(false)}>
              {cancelLabel}
            </button>
          )}
          <button
            type="button"
            className={danger ? buttons.danger : buttons.primary}
            disabled={!ready}
            onClick={() => answer(true)}
          >
            {confirmLabel}
          </button>
        </div>
      </div>
    </Veil>
  )
}
