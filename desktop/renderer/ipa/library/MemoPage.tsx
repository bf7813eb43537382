import { useEffect, useState } from 'react'
import type { NoteIndexEntry } from '../../../shared/notes/notes'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import { Icon } from '../../frame/controls/Icon'
import { Waiting } from '../../frame/controls/Waiting'
import { textPrompt } from '../../frame/dialogs/textPrompt'
import { friendlyError } from '../../frame/errorWords'
import { useSaveState } from '../../frame/saving/useSaveState'
import { NoteField } from '../../notes/NoteField'
import { NotePreview } from '../../notes/NotePreview'
import { backlinksOf, knownNames, noteNamed } from '../../notes/noteNames'
import { loadLatestNote, noteKey, noteSaves, renameNote } from '../../notes/noteSaves'
import { useNoteSaving, useNoteText } from '../../notes/useNoteText'
import { stored } from '../../study/stored'
import { useNotes, useThemes } from '../../study/useStored'
import { readingStyle } from '../../transcript/readingTypography'
import { NothingChosen } from '../NothingChosen'
import type { StudioDesk } from '../StudioDesk'
import { Detail, DetailLink } from './Details'
import { ItemPage, type LibraryItemProps } from './ItemPage'
import styles from './MemoPage.module.css'

/** A Markdown note, to be written beside the analysis. */
export function MemoPage({ desk, id }: LibraryItemProps) {
  const notes = useNotes(desk.project.id).value?.notes
  const note = notes?.find(({ rel_path }) => rel_path === id)
  const [isPreview, setPreview] = useState(false)
  const [isRenaming, setRenaming] = useState(false)
  const isSaved = useSaveState(noteSaves, noteKey(desk.project.id, id)) === 'saved'
  if (!note) return notes && <NothingChosen />

  async function rename({ rel_path, name }: NoteIndexEntry) {
    const answer = (await textPrompt('Memo name:', name))?.trim()
    if (!answer || answer === name) return
    setRenaming(true)
    await desk.change(() => renameMemo(desk, rel_path, answer))
    setRenaming(false)
  }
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
  const id = await renameNote(desk.project.id, path, name)
  await stored.notes.latest(desk.project.id)
  desk.select({ kind: 'memo', id })
  desk.say(`Renamed to "${name}".`)
}

interface MemoTextProps {
  projectId: string
  path: string
  notes: readonly NoteIndexEntry[]
  isPreview: boolean
  isClosed: boolean
}

/** Nothing can be typed before its text is there: it would take the place of the whole memo. */
function MemoText(props: MemoTextProps) {
  const { projectId, path } = props
  const [opened, setOpened] = useState<string>()
  const [error, setError] = useState('')
  const [tries, setTries] = useState(0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each try reads it again.
  useEffect(() => {
    let isLeft = false
    loadLatestNote(projectId, path).then(
      (text) => !isLeft && setOpened(text),
      (failure) => !isLeft && setError(friendlyError(failure)),
    )
    return () => {
      isLeft = true
    }
  }, [projectId, path, tries])
  function tryAgain() {
    setError('')
    setTries(tries + 1)
  }
  if (opened !== undefined) return <OpenMemo {...props} opened={opened} />
  if (!error) return <Waiting>Opening memo…</Waiting>
  return <Failure error={error} action={<TryAgain onClick={tryAgain} />} />
}

const TryAgain = ({ onClick }: { onClick: () => void }) => (
  <button type="button" className={buttons.button} onClick={onClick}>
    Try again
  </button>
)

function OpenMemo(props: MemoTextProps & { opened: string }) {
  const { projectId, path, notes, isPreview, isClosed, opened } = props
  const { text, edit, readError } = useNoteText(projectId, { path, text: opened })
  const { failure, retry } = useNoteSaving(noteKey(projectId, path))
  const [type] = useState(readingStyle)
  return (
    <div className={styles.memo} style={type}>
      <Failure
        error={failure || readError}
        safe={failure && 'What you wrote stays here.'}
        action={failure && <TryAgain onClick={retry} />}
      />
      <NoteField
        text={text}
        placeholder="Analytic thinking, reflexive notes, supervision ideas, theme development…"
        hint="Markdown on disk: link with [[double brackets]], tag with #tags."
        isNew={false}
        isClosed={isClosed}
        isHidden={isPreview}
        onEdit={edit}
      />
      {isPreview && <NotePreview text={text} names={knownNames(notes)} />}
    </div>
  )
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
