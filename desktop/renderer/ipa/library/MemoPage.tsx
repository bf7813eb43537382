/*
 * Shows one memo of the library with its save status, buttons to rename and preview it, and a side
 * panel of links. The note comes from the project's note index, where its path serves as its id,
 * while MemoText loads and edits the text under that same path. A rename goes from the dialog
 * through desk.inTurn to renameMemo, which moves the selection to the new path. In the side panel,
 * links lead on by changing the desk's selection.
 */
import { useState } from 'react'
import type { NoteIndexEntry } from '../../../shared/notes/notes'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import { useSaveState } from '../../frame/saving/useSaveState'
import { backlinksOf, noteNamed } from '../../notes/noteNames'
import { noteKey, noteSaves, renameNote } from '../../notes/noteSaves'
import { stored } from '../../study/stored'
import { useNotes, useThemes } from '../../study/useStored'
import { NothingChosen } from '../NothingChosen'
import type { StudioDesk } from '../StudioDesk'
import { Detail, DetailLink } from './Details'
import { ItemPage, type LibraryItemProps } from './ItemPage'
import { MemoText } from './MemoText'

/** A Markdown note, to be written beside the analysis. */
export function MemoPage({ desk, id }: LibraryItemProps) {
  const notes = useNotes(desk.project.id).value?.notes
  const note = notes?.find(({ rel_path }) => rel_path === id)
  const [isPreview, setPreview] = useState(false)
  const [isRenaming, setRenaming] = useState(false)
  // Saves are followed under the key made from project and path, the same one that MemoText uses,
  // so this status belongs to the text being edited below. Each state other than 'saved' reads as
  // "Saving…".
  const isSaved = useSaveState(noteSaves, noteKey(desk.project.id, id)) === 'saved'
  // Until the index has loaded, nothing is drawn. Only a loaded index without this path means that
  // the memo is not there.
  if (!note) return notes && <NothingChosen />

  const rename = ({ rel_path, name }: NoteIndexEntry) =>
    askAndStore('Memo name:', name, async (typed) => {
      const next = typed.trim()
      // An empty name or an unchanged one ends here, before the text is closed: " Grief " typed
      // for "Grief" is trimmed and does nothing.
      if (!next || next === name) return
      // The text field stays closed while the path changes, because edits are saved under the path
      // that the rename is about to replace. The finally block opens it again after a failure too.
      setRenaming(true)
      try {
        await desk.inTurn(() => renameMemo(desk, rel_path, next))
      } finally {
        setRenaming(false)
      }
    })
  return (
    <ItemPage
      desk={desk}
      kind="Thinking"
      status={isSaved ? 'Saved' : 'Saving…'}
      title={note.name}
      actions={
        <>
          <button
            type="button"
            title="Rename this memo (the file on disk is renamed too)"
            className={buttons.quiet}
            onClick={() => void rename(note)}
          >
            <Icon name="pencil" size={14} />
            Rename
          </button>
          <button type="button" className={buttons.button} onClick={() => setPreview(!isPreview)}>
            <Icon name="eye" size={14} />
            {isPreview ? 'Write' : 'Preview'}
          </button>
        </>
      }
      details={<MemoDetails desk={desk} note={note} notes={notes ?? []} />}
    >
      <MemoText
        projectId={desk.project.id}
        path={id}
        notes={notes ?? []}
        isPreview={isPreview}
        isClosed={isRenaming}
      />
    </ItemPage>
  )
}

async function renameMemo(desk: StudioDesk, path: string, name: string): Promise<void> {
  // The order matters: the rename gives the new id, the index is then read again, and only after
  // that is the id selected. Selected earlier, it would be looked up in an index that does not
  // list it yet, and the page would show NothingChosen.
  const id = await renameNote(desk.project.id, path, name)
  await stored.notes.latest(desk.project.id)
  desk.select({ kind: 'memo', id })
  desk.say(`Renamed to "${name}".`)
}

interface MemoDetailsProps {
  desk: StudioDesk
  note: NoteIndexEntry
  notes: readonly NoteIndexEntry[]
}

/** What leads to a memo and from it, as it was saved last. */
function MemoDetails({ desk, note, notes }: MemoDetailsProps) {
  const themes = useThemes(desk.project.id).value ?? []
  const backlinks = backlinksOf(notes, note.rel_path)
  const openNote = (id: string) => desk.select({ kind: 'memo', id })
  function follow(link: string) {
    // A theme wins over a memo of the same name, and case does not count for it: [[Trust]] opens
    // the theme "trust" even if a memo is called "Trust". While the themes are loading only memos
    // can match, and a link that matches neither does nothing.
    const theme = themes.find(({ name }) => name.toLowerCase() === link.toLowerCase())
    const linked = noteNamed(notes, link)
    if (theme) desk.select({ kind: 'theme', id: theme.id })
    else if (linked) openNote(linked.rel_path)
  }
  return (
    <>
      <h2>{note.name}</h2>
      <Detail title="Backlinks">
        {backlinks.map(({ rel_path, name }) => (
          <DetailLink key={rel_path} name={name} open={() => openNote(rel_path)} />
        ))}
        {backlinks.length === 0 && (
          <p>
            No notes link here yet: reference this memo anywhere with <code>[[{note.name}]]</code>.
          </p>
        )}
      </Detail>
      {note.tags.length > 0 && (
        <Detail title="Tags">
          <p>{note.tags.map((tag) => `#${tag}`).join(' ')}</p>
        </Detail>
      )}
      <Detail title="Mentions">
        {note.links.map((link) => (
          <DetailLink key={link} name={`[[${link}]]`} open={() => follow(link)} />
        ))}
        {note.links.length === 0 && <p>This memo links to nothing yet.</p>}
      </Detail>
    </>
  )
}
