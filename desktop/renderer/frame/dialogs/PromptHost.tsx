/*
 * Shows the first waiting question of `promptQuestions` with a field for the answer, either one
 * line or an area of several. The text lives in the box while it is edited, and each change is
 * also told to `keep`, if the request has one. OK or the accepting key answers with the text
 * exactly as typed; giving up answers null, which keeps it apart from an empty text.
 */
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'
import buttons from '../controls/buttons.module.css'
import { Failure } from '../controls/Failure'
import fields from '../controls/fields.module.css'
import { selectAll } from '../selectAll'
import styles from './dialogs.module.css'
import { useQuestion } from './Questions'
import { type PromptRequest, promptQuestions } from './textPrompt'
import { Veil } from './Veil'

/** Shows what `textPrompt` asks. Mounted once, by the shell. */
export function PromptHost() {
  const question = useQuestion(promptQuestions)
  // The key makes a new box for each question, so that the text starts from that question's own
  // `written`.
  return question && <PromptBox key={question.id} {...question} />
}

interface PromptBoxProps {
  request: PromptRequest
  answer: (text: string | null) => void
}

function PromptBox({ request, answer }: PromptBoxProps) {
  // `written` is what the field opens with, `initial` what counts as unchanged. Where they differ,
  // a longer text counts as changed from the start.
  const { message, initial, written = initial, multiline, refusal } = request
  const [text, setText] = useState(written)
  const line = useRef<HTMLInputElement>(null)
  const area = useRef<HTMLTextAreaElement>(null)

  // Only one of the two refs is set, as `multiline` decides. A single line then selects its text
  // in `onFocus`, while in an area the caret goes behind the last character.
  useLayoutEffect(() => {
    ;(line.current ?? area.current)?.focus()
    // A long text is gone on with, a name is typed anew.
    area.current?.setSelectionRange(written.length, written.length)
  }, [written])

  function write(now: string) {
    setText(now)
    request.keep?.(now)
  }
  /** A longer text isn't given up by a press that was meant for something else. */
  function pressBeside() {
    // A single line is given up by such a press even when it was changed.
    if (!multiline || text === initial) answer(null)
  }

  function pressKey(event: KeyboardEvent) {
    // Enter alone accepts a single line. In an area it is left to the browser, which starts a new
    // line, unless ⌘ or Ctrl is held.
    const accepts = event.key === 'Enter' && (!multiline || event.metaKey || event.ctrlKey)
    if (!accepts && event.key !== 'Escape') return
    event.preventDefault()
    event.stopPropagation()
    // Only Escape gets here without accepting. The veil of this dialog has no `onEscape`, so it is
    // answered here.
    answer(accepts ? text : null)
  }

  const field = {
    id: 'kw-prompt-text',
    className: fields.field,
    value: text,
    onKeyDown: pressKey,
  }
  return (
    <Veil onPressBeside={pressBeside}>
      <div
        role="dialog"
        aria-modal="true"
        aria-label={message}
        tabIndex={-1}
        className={styles.prompt}
      >
        <label htmlFor="kw-prompt-text" className={styles.question}>
          {message}
        </label>
        {multiline ? (
          <textarea
            {...field}
            ref={area}
            rows={5}
            onChange={(event) => write(event.target.value)}
          />
        ) : (
          <input
            {...field}
            ref={line}
            onChange={(event) => write(event.target.value)}
            onFocus={(event) => selectAll(event.target)}
          />
        )}
        <Failure error={refusal} />
        <div className={styles.buttons}>
          <button type="button" className={buttons.button} onClick={() => answer(null)}>
            Cancel
          </button>
          <button type="button" className={buttons.primary} onClick={() => answer(text)}>
            OK
          </button>
        </div>
        {multiline && <p className={styles.hint}>⌘Enter to save · Esc to cancel</p>}
      </div>
    </Veil>
  )
}
