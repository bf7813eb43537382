import { useEffect, useState } from 'react'
import type { DiaryEntry } from '../../../shared/records/diary'
import { api } from '../../frame/api'
import { diaryDrafts } from '../diaryDrafts'
import { useActions } from '../useActions'
import { type DiaryFilters, NO_FILTERS } from './shownEntries'
import { entryKey } from './useDiaryEdit'

type Ids = ReadonlySet<string>

const withId = (ids: Ids, id: string): Ids => new Set([...ids, id])
const withoutId = (ids: Ids, id: string): Ids => new Set([...ids].filter((other) => other !== id))

/** Milliseconds that a save is told of. */
const TOLD_FOR = 4000

/** How the list of entries stands, as long as the page is open: both of its views come back to it. */
export function useEntryList(projectId: string) {
  const [filters, setFilters] = useState<DiaryFilters>(NO_FILTERS)
  const [expanded, setExpanded] = useState<Ids>(new Set())
  const [editing, setEditing] = useState<Ids>(new Set())
  const [saved, setSaved] = useState<DiaryEntry>()
  const [goal, setGoal] = useState<{ id: string; isFarAway: boolean }>()
  const { act, ...told } = useActions(projectId)

  useEffect(() => {
    if (!saved) return
    const timer = setTimeout(setSaved, TOLD_FOR)
    return () => clearTimeout(timer)
  }, [saved])

  /** Whatever was searched for, an entry that is opened can be seen. */
  function expand(id: string) {
    setFilters(NO_FILTERS)
    setExpanded((now) => withId(now, id))
  }

  /** The focus goes back to the entry. */
  function stopEditing(id: string) {
    if (!editing.has(id)) return
    setEditing((now) => withoutId(now, id))
    setGoal({ id, isFarAway: false })
  }

  return {
    ...told,
    filters,
    setFilters,
    expanded,
    editing,
    /** The entry that the focus is to go to. */
    goal,
    hasSaved: saved !== undefined,
    /** For an entry that another screen leads to. One that was being changed is gone on with. */
    open(id: string) {
      expand(id)
      if (diaryDrafts.get(entryKey(projectId, id))) setEditing((now) => withId(now, id))
      setGoal({ id, isFarAway: true })
    },
    toggle: (id: string) =>
      setExpanded((now) => (now.has(id) ? withoutId(now, id) : withId(now, id))),
    edit: (id: string) => setEditing((now) => withId(now, id)),
    stopEditing,
    keep(entry: DiaryEntry) {
      expand(entry.id)
      stopEditing(entry.id)
      setSaved(entry)
    },
    remove: (entry: DiaryEntry) =>
      act(
        `remove ${entry.id}`,
        async () => {
          await api.diary.remove(projectId, entry.id)
          diaryDrafts.remove(entryKey(projectId, entry.id))
        },
        `“${entry.title || 'Untitled reflection'}” deleted.`,
      ),
  }
}

export type EntryListState = ReturnType<typeof useEntryList>
