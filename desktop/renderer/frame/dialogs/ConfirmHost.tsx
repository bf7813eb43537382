import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'
import buttons from '../controls/buttons.module.css'
import fields from '../controls/fields.module.css'
import { wrapTab } from '../controlsIn'
import { type ConfirmRequest, confirmQuestions } from './confirmDialog'
import styles from './dialogs.module.css'
import { useQuestion } from './Questions'
import { useTopLayerBackdrop } from './useTopLayer'

/** Shows what `confirmDialog` asks. Mounted once, by the shell. */
export function ConfirmHost() {
  const question = useQuestion(confirmQuestions)
  return question && <ConfirmBox key={question.id} {...question} />
}

interface ConfirmBoxProps {
  request: ConfirmRequest
  answer: (confirmed: boolean) => void
}

function ConfirmBox({ request, answer }: ConfirmBoxProps) {
  const { title, body, confirmLabel, cancelLabel = 'Cancel', danger, typedWord, alone } = request
  const [typed, setTyped] = useState('')
  const ready = typedWord === undefined || typed === typedWord
  const veil = useRef<HTMLDivElement>(null)
  const box = useRef<HTMLDivElement>(null)
  const field = useRef<HTMLInputElement>(null)

  useTopLayerBackdrop(veil, true)
  useLayoutEffect(() => (field.current ?? box.current)?.focus(), [])

  function pressKey(event: KeyboardEvent) {
    wrapTab(event, box.current)
    if (event.key !== 'Escape') return
    event.preventDefault()
    event.stopPropagation()
    answer(false)
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a press beside the dialog is Escape for the pointer.
    <div
      ref={veil}
      className={styles.veil}
      onKeyDown={pressKey}
      onMouseDown={(event) => event.target === veil.current && answer(false)}
    >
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
    </div>
  )
}
