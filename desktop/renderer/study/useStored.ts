import { useCallback, useEffect, useSyncExternalStore } from 'react'
import type { ProjectListItem } from '../../shared/study/projectRecords'
import { onReply } from '../frame/api'
import { layReply, readFailedAgain } from './layReply'
import { recordIn } from './recordIn'
import type { Stored, StoredCopies } from './StoredCopies'
import { stored } from './stored'

// What is stored of a study, the same for every screen:
//
//   const { value: codes, error, reload } = useCodes(projectId)
//
// There is no value until it has been read, and an error when it can't be. Nobody has to keep it up to date: a
// change is sent as `api.codebook.add(…)`, undone by `undoOrRedo(projectId, 'undo')`, and stands here once that is
// answered. What didn't change stays the same object, so that `memo` and dependencies hold. What couldn't be read is
// tried again after every change, and when somebody comes back to the window.

onReply(layReply)
addEventListener('focus', readFailedAgain)

/** While it isn't known, nothing is read. */
type Id = string | undefined

/** Every study on this computer. */
export const useProjects = () => useStored(stored.projects, [])
/** For a screen that lists them: it shows what is known, and reads the list again as it opens. */
export function useProjectList(): Stored<ProjectListItem[]> {
  useEffect(() => void stored.projects.get([]).reload(), [])
  return useProjects()
}
/** A study with its recordings and interviews. */
export const useProject = (projectId: Id) => useStored(stored.project, [projectId])
/** How many passages of each interview are saved; those without any are left out. */
export const usePassageCounts = (projectId: Id) => useStored(stored.passageCounts, [projectId])
/** The words of an interview as they are stored: corrections that wait in `transcriptSaves` are newer. */
export const useTranscript = (projectId: Id, transcriptId: Id) =>
  useStored(stored.transcripts, [projectId, transcriptId])
export const usePseudonymList = (projectId: Id) => useStored(stored.pseudonyms, [projectId])

export const useAnnotations = (projectId: Id) => useStored(stored.annotations, [projectId])
export const useCodes = (projectId: Id) => useStored(stored.codes, [projectId])
/** For one of many rows: it is drawn again only when its own record changes. */
export const useAnnotation = (projectId: Id, id: Id) => useRecord(stored.annotations, projectId, id)
export const useCode = (projectId: Id, id: Id) => useRecord(stored.codes, projectId, id)
/** Where the saved quotations stand now; in a large study it takes seconds. */
export const useQuotationPlaces = (projectId: Id) => useStored(stored.quotationPlaces, [projectId])
/** When each passage is heard, by its id; in a large study it takes seconds. */
export const usePassageClocks = (projectId: Id) => useStored(stored.passageClocks, [projectId])

export const useThemes = (projectId: Id) => useStored(stored.themes, [projectId])
export const useIpaThemes = (projectId: Id) => useStored(stored.ipaThemes, [projectId])
export const useArrangements = (projectId: Id, transcriptId: Id) =>
  useStored(stored.arrangements, [projectId, transcriptId])

export const useDiary = (projectId: Id) => useStored(stored.diary, [projectId])
export const useStudioNote = (projectId: Id, draftKey: Id) =>
  useStored(stored.studioNotes, [projectId, draftKey])
export const useSupervision = (projectId: Id) => useStored(stored.supervision, [projectId])
export const useStudyContext = (projectId: Id) => useStored(stored.studyContext, [projectId])
export const useTodos = (projectId: Id) => useStored(stored.todos, [projectId])
export const useTodoPrefs = (projectId: Id) => useStored(stored.todoPrefs, [projectId])
export const useNotes = (projectId: Id) => useStored(stored.notes, [projectId])
/** What undo and redo would change next. */
export const useNextChanges = (projectId: Id) => useStored(stored.nextChanges, [projectId])

type Wanted<Ids extends string[]> = { [Index in keyof Ids]: Id }

const useStored = <Ids extends string[], Value>(
  copies: StoredCopies<Ids, Value>,
  ids: Wanted<Ids>,
): Stored<Value> => useSnapshot(copies, ids, (all) => all)

const useRecord = <Item extends { id: string }>(
  lists: StoredCopies<[projectId: string], Item[]>,
  projectId: Id,
  id: Id,
): Item | undefined => useSnapshot(lists, [projectId], ({ value }) => recordIn(value, id))

function useSnapshot<Ids extends string[], Value, Seen>(
  copies: StoredCopies<Ids, Value>,
  wanted: Wanted<Ids>,
  look: (stored: Stored<Value>) => Seen,
): Seen {
  const ids = wanted as Ids
  const isKnown = ids.every(Boolean)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same ids come in another list each time.
  const subscribe = useCallback(
    (listener: () => void) => (isKnown ? copies.subscribe(ids, listener) : () => undefined),
    [copies, ids.join('/')],
  )
  return useSyncExternalStore(subscribe, () => look(copies.get(ids)))
}
