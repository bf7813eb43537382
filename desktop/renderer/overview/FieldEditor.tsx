/*
 * Edits one text of the study context in a textarea. What is typed lives in local state and, while
 * it differs from the stored value, also under a key in a draft store outside the component. That
 * one comparison decides whether a draft is kept, whether the page is held and what the parent is
 * told, so the three agree. Saving runs as a single attempt, which supplies the busy state and the
 * error, and the editor closes only if the field still holds what was sent.
 */
import {
  type KeyboardEvent,
  type SubmitEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import type { StudyContextPatch } from '../../shared/records/studyContext'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import fields from '../frame/controls/fields.module.css'
import text from '../frame/controls/text.module.css'
import { Drafts } from '../frame/saving/Drafts'
import { useAttempt } from '../frame/saving/useAttempt'
import { useKeptWhileOpen } from '../frame/saving/useKeptWhileOpen'
import { useHeldPage } from '../frame/useHeldPage'
import { saveStudyContext } from '../records/studyContextSaves'
import styles from './FieldEditor.module.css'

export type EditedField = keyof StudyContextPatch &
  ('research_question' | 'study_aims' | 'sample' | 'target_outputs')

export interface FieldEditorProps {
  projectId: string
  field: EditedField
  /** Trimmed. */
  value: string
  label: string
  onOpen: () => void
  onClose: () => void
  /** Told whether there is anything to save. */
  onChange: (isChanged: boolean) => void
  close: () => void
}

/** By the study's id, a colon and the field. */
export const fieldDrafts = new Drafts<string>('context')

/** One text of the study context, saved when the researcher says so. */
export function FieldEditor(props: FieldEditorProps) {
  const { projectId, field, value, label, close } = props
  const key = `${projectId}:${field}`
  // Read once, on mount, so a later `value` doesn't overwrite the typing. A draft wins over the
  // stored text even when it is empty, because `??` passes over only null and undefined.
  const [typed, setTyped] = useState(() => fieldDrafts.get(key) ?? value)
  const { isBusy: isSaving, error, attempt } = useAttempt()
  const [hasHeldPage, setHeldPage] = useState(false)
  const area = useRef<HTMLTextAreaElement>(null)
  // Only the typed side is trimmed here, so `value` has to arrive trimmed: beside a stored "A
  // paper", typing "A paper " is no change.
  const isChanged = typed.trim() !== value
  useKeptWhileOpen(fieldDrafts, key, isChanged ? typed : undefined)

  useLayoutEffect(() => {
    area.current?.focus()
    // Written on, rather than before.
    area.current?.setSelectionRange(value.length, value.length)
  }, [value])
  useHeldPage(isChanged, () => {
    setHeldPage(true)
    area.current?.focus()
  })
  const tell = useEffectEvent((isOpen: boolean) => (isOpen ? props.onOpen : props.onClose)())
  // The cleanup reports the closing on unmount, whichever way the editor went. The effect event
  // reads the latest props, so the empty dependency list leaves no stale callback.
  useEffect(() => {
    tell(true)
    return () => tell(false)
  }, [])
  const tellChange = useEffectEvent(props.onChange)
  // On unmount the report is taken back, or the parent would go on holding its popover for an
  // editor that is gone.
  useEffect(() => {
    tellChange(isChanged)
    return () => tellChange(false)
  }, [isChanged])

  async function save(event?: SubmitEvent) {
    event?.preventDefault()
    const words = typed.trim()
    // A failed save throws before `close` is reached, so the editor stays open with its text.
    await attempt(async () => {
      await saveStudyContext(projectId, { [field]: words })
      // What was typed meanwhile is still to be saved.
      if (area.current?.value.trim() === words) close()
    })
  }

  const pressKey = (event: KeyboardEvent) => {
    if (event.key === 'Enter' && (event.ctrlKey || event.metaKey)) void save()
  }

  return (
    <form className={styles.form} onSubmit={save}>
      <textarea
        ref={area}
        rows={4}
        className={fields.field}
        aria-label={label}
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        onKeyDown={pressKey}
      />
      <Failure error={error} />
      {hasHeldPage && isChanged && (
        <p role="status" className={text.small}>
          Save or cancel this first.
        </p>
      )}
      <div className={styles.buttons}>
        <button type="button" className={buttons.quiet} onClick={close}>
          Cancel
        </button>
        <button type="submit" className={buttons.button} disabled={isSaving}>
          {isSaving ? 'Saving…' : 'Save'}
        </button>
      </div>
    </form>
  )
}
