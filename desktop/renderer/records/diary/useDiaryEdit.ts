import { useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import { flushSync } from 'react-dom'
import { typedSince } from '../../../shared/plain/typedSince'
import type { DiaryEntry, DiaryLink } from '../../../shared/records/diary'
import { api } from '../../frame/api'
import { useAttempt } from '../../frame/saving/useAttempt'
import { diaryDrafts } from '../diaryDrafts'
import {
  type DiaryDraft,
  type DiaryEdit,
  draftOf,
  emptyDraft,
  entryChanges,
  isChanged,
  newEntry,
  resume,
} from './diaryDraft'

/** What an entry written on another screen begins with. */
interface DiaryContext {
  key: string
  title: string
  transcript_id: string
  links: DiaryLink[]
}

export interface DiaryEditProps {
  projectId: string
  /** None for a new one. */
  entry?: DiaryEntry
  /** The id of an entry that is no longer there: what was written in it becomes a new one. */
  goneId?: string
  context?: DiaryContext
  onSaved: (entry: DiaryEntry) => void
}

/** Before the name of each context. */
export const contextKey = (projectId: string, name = ''): string => `${projectId}:context:${name}`

export const entryKey = (projectId: string, entryId: string): string => `${projectId}:${entryId}`

/** Whether an entry was being changed when the diary was left, and its new words still wait. */
export const useHasDraft = (projectId: string, entryId: string): boolean =>
  useSyncExternalStore(
    diaryDrafts.subscribe,
    () => diaryDrafts.get(entryKey(projectId, entryId)) !== undefined,
  )

/** In place of an id. */
export const NEW_ENTRY = 'new'

const keyOf = ({ projectId, entry, goneId, context }: DiaryEditProps): string =>
  context
    ? contextKey(projectId, context.key)
    : entryKey(projectId, entry?.id ?? goneId ?? NEW_ENTRY)

function startOf({ entry, context }: DiaryEditProps): DiaryDraft {
  if (entry) return draftOf(entry)
  if (!context) return emptyDraft
  const { key: _, ...start } = context
  return { ...emptyDraft, ...start }
}

function begin(props: DiaryEditProps): DiaryEdit {
  const start = startOf(props)
  const kept = diaryDrafts.get(keyOf(props))
  if (!kept) return { draft: start, origin: start }
  return props.entry ? resume(kept, start) : kept
}

/** An entry as it is being written. It outlives the screen until it is saved or given up. */
export function useDiaryEdit(props: DiaryEditProps) {
  const { projectId, entry, context, onSaved } = props
  const key = keyOf(props)
  const [edit, setEdit] = useState(() => begin(props))
  const { isBusy: isSaving, error, attempt } = useAttempt()
  const { draft } = edit
  // Elsewhere the title is given, and says nothing yet.
  const hasWriting = Boolean(draft.text.trim() || (!context && draft.title.trim()))
  const isUnsaved = entry ? isChanged(edit) : hasWriting

  const latest = useRef(edit)
  useLayoutEffect(() => {
    latest.current = edit
    if (isUnsaved) diaryDrafts.set(key, edit)
    else diaryDrafts.remove(key)
  }, [key, edit, isUnsaved])

  async function save() {
    if (!hasWriting) return
    await attempt(async () => {
      const stored = entry
        ? await api.diary.update(projectId, entry.id, entryChanges(edit))
        : await api.diary.add(projectId, newEntry(draft))
      const now = latest.current.draft
      // At once: another letter would bring back all that is in the box until then.
      flushSync(() => (now === draft ? forget() : goOn(now, stored)))
      if (now === draft || !entry) onSaved(stored)
    })
  }

  /** With what was typed during a save. */
  function goOn(now: DiaryDraft, stored: DiaryEntry) {
    const origin = entry ? draftOf(stored) : startOf(props)
    const text = entry ? now.text : typedSince(draft.text, now.text)
    setEdit({ draft: { ...origin, text }, origin })
  }

  /** The next one begins afresh. */
  function forget() {
    diaryDrafts.remove(key)
    if (!entry) setEdit(begin(props))
  }

  return {
    draft,
    change: (next: (draft: DiaryDraft) => DiaryDraft) =>
      setEdit((now) => ({ ...now, draft: next(now.draft) })),
    hasWriting,
    isUnsaved,
    isSaving,
    error,
    save,
    forget,
  }
}
