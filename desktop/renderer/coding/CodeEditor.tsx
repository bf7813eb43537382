/*
 * Edits a code through drafts held outside the component. Typing goes into the draft and comes
 * back from there, laid over the stored code, so two editors of one code show the same words. The
 * label is merely held until its field is left, Enter is pressed or a retry is asked for, while
 * the definition or memo is queued as it is typed.
 */
import type { Code } from '../../shared/coding/codes'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import fields from '../frame/controls/fields.module.css'
import { useUnsaved } from '../frame/saving/useUnsaved'
import { Field } from '../studio/Field'
import styles from './CodeEditor.module.css'
import { codeKey, holdCodeLabel, queueCodeEdit, reflexiveCodeSaves } from './reflexiveCodeSaves'

const FIELDS = { short_definition: 'Code definition', memo: 'Code memo' }

interface CodeEditorProps {
  projectId: string
  code: Code
  /** What is written about the code beside its label. */
  about: keyof typeof FIELDS
  /** The researcher came here for its label. */
  isAsked?: boolean
}

/**
 * Kept outside the component so that it stays the same function. React would call a new one after
 * each render and pull the focus back to the label.
 */
const takeFocus = (field: HTMLInputElement | null) => field?.focus()

/** A code's label and its definition or memo, edited where the code stands. Both follow the stored code while nothing waits. */
export function CodeEditor({ projectId, code, about, isAsked }: CodeEditorProps) {
  const key = codeKey(projectId, code.id)
  const { value: waiting, error } = useUnsaved(reflexiveCodeSaves, key)
  // The draft goes over the stored code field by field: a waiting patch with just a memo leaves
  // the stored name showing. A field that neither has is shown as empty.
  const { name, [about]: words = '' } = { ...code, ...waiting?.patch }
  // Stores this code alone and leaves the drafts of others waiting. A failure is shown through the
  // error above.
  const store = () => void reflexiveCodeSaves.flush(key)
  return (
    <fieldset aria-label="Edit code" className={styles.editor}>
      <label className={fields.group}>
        <span className={fields.label}>Code label</span>
        <input
          ref={isAsked ? takeFocus : undefined}
          required
          className={fields.field}
          autoComplete="off"
          value={name}
          onChange={(event) => holdCodeLabel(projectId, code.id, event.target.value)}
          onBlur={store}
          onKeyDown={({ key }) => {
            // The key here is the one pressed and hides the code's key, but store still uses the
            // outer one.
            if (key === 'Enter') store()
          }}
        />
      </label>
      <Field
        label={FIELDS[about]}
        value={words}
        change={(typed) => queueCodeEdit({ projectId, codeId: code.id, patch: { [about]: typed } })}
      />
      <Failure
        error={error}
        action={
          <button type="button" className={buttons.button} onClick={store}>
            Retry code save
          </button>
        }
      />
    </fieldset>
  )
}
