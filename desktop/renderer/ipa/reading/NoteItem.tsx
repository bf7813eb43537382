import { useState } from 'react'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import type { PageNote } from '../../../shared/ipa/pageNotes'
import { useLastWrite } from '../../frame/saving/useLastWrite'
import { useDesk } from '../StudioDesk'
import { endEdit, leaveFor } from './endEdit'
import { ItemEditor } from './ItemEditor'
import editor from './ItemEditor.module.css'
import styles from './Margins.module.css'
import { moveNote, removeNote, writeInPlace } from './notesInPlace'
import { usePage } from './Page'
import type { PageLook } from './PageLook'
import { removesOnKey } from './removeItem'

interface NoteItemProps {
  turnId: string
  note: PageNote
  about: string | undefined
  look: PageLook
  isVoiced: boolean
  /** A statement is being written, on other words. */
  stepsBack: boolean
  tabIndex: number
}

/** An exploratory note in its margin, in the type of its kind. */
export function NoteItem(props: NoteItemProps) {
  const { turnId, note, look, isVoiced, stepsBack, tabIndex } = props
  const { key, kind, text, span } = note
  const { page } = look
  const isEdited = usePage(page, (state) => state.editing === key)
  return (
    <div
      data-margin-key={key}
      data-kind="note"
      data-note-kind={kind}
      data-from={span?.start}
      data-whole={!span || undefined}
      data-voiced={isVoiced || undefined}
      data-editing={isEdited || undefined}
      data-step-back={stepsBack || undefined}
      className={styles.item}
    >
      {isEdited ? (
        <NoteEditor {...props} />
      ) : (
        <button
          type="button"
          tabIndex={tabIndex}
          aria-label={`${NOTE_KIND_LABEL[kind]} note: ${text}`}
          aria-description={props.about}
          aria-keyshortcuts="Delete"
          className={styles.note}
          onClick={() => page.set({ editing: key })}
          onKeyDown={removesOnKey(page, turnId, () => removeNote(page, turnId, note))}
        >
          {text}
        </button>
      )}
    </div>
  )
}

function NoteEditor({ turnId, note, look }: NoteItemProps) {
  const { key, kind, text, annotationId } = note
  const { page } = look
  const [typed, type] = useState(text)
  const isRestoring = useDesk(page.desk, (state) => state.isRestoring)
  // What is undone or done again stands here too.
  if (isRestoring && typed !== text) type(text)
  const label = NOTE_KIND_LABEL[kind]
  const remove = () => removeNote(page, turnId, note)
  // While it is empty, the last letters that it had are still stored.
  useLastWrite(() => (typed.trim() ? undefined : remove()))

  async function end(byKey: boolean) {
    if (typed.trim() || (await remove())) endEdit(page, key, byKey)
  }
  return (
    <>
      <ItemEditor
        label={`${label} note`}
        value={typed}
        readOnly={isRestoring}
        onChange={(now) => {
          type(now)
          writeInPlace(page, turnId, key, now)
        }}
        onEnd={({ byKey }) => void end(byKey)}
      />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the caret stays in the text. */}
      <div className={editor.noteTools} onMouseDown={(event) => event.preventDefault()}>
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields. */}
        <span role="group" aria-label="Kind of note">
          {NOTE_KINDS.map((each) => (
            <button
              key={each}
              type="button"
              data-note-kind={each}
              aria-pressed={each === kind}
              onClick={() => void moveNote(page, turnId, note, each)}
            >
              {NOTE_KIND_LABEL[each]}
            </button>
          ))}
        </span>
        {!annotationId && (
          <button
            type="button"
            onClick={() => {
              const enlarged = { turnId, field: NOTE_FIELDS[kind], label: `${label} notes` }
              leaveFor(page, key, () => page.desk.set({ enlarged }))
            }}
          >
            Enlarge
          </button>
        )}
        <button
          type="button"
          onClick={async () => {
            if (await remove()) endEdit(page, key, false)
          }}
        >
          Remove
        </button>
      </div>
    </>
  )
}
