import { isOfDeletedProject, markProjectDeleted } from '../deletedProjects'
import type { SaveState } from './createSaveQueue'
import { writeBeforeClosing } from './lastWrites'

/** What still has to be written, by keys that begin with the id of their project, and then of their interview if they have one. */
export interface UnsavedWork {
  /** Of all that isn't saved. */
  keys(): string[]
  getState(key?: string): SaveState
  getError(key: string): unknown
  flush(key?: string): Promise<boolean>
  /** Forgets what waits, as what it belongs to is gone. */
  drop(key: string): void
  /** Calls the listener after every change of state; the answer ends that. A method's workspace is watched by its studio. */
  subscribe?(listener: () => void): () => void
}

const everywhere: UnsavedWork[] = []

/** What to do about words that can't be written, for whoever wants to export the study. */
type ExportRefusal = (key: string) => string

const exportRefusals = new Map<UnsavedWork, ExportRefusal>()

/**
 * Every queue and workspace of the page joins here, once. Closing or reloading the page is then held, and
 * asked about, while anything of it isn't saved.
 */
export function joinUnsavedWork<Work extends UnsavedWork>(
  work: Work,
  exportRefusal?: ExportRefusal,
): Work {
  if (everywhere.push(work) === 1) {
    addEventListener('beforeunload', holdWindow)
    writeBeforeClosing(finishWriting)
  }
  if (exportRefusal) exportRefusals.set(work, exportRefusal)
  return work
}

const unsavedWork = (): UnsavedWork[] =>
  everywhere.filter((work) => work.keys().some((key) => !isOfDeletedProject(key)))

/** Whether anything is still to be written, or could not be. */
export const hasUnsavedWork = (): boolean => unsavedWork().length > 0

function holdWindow(event: BeforeUnloadEvent): void {
  const unsaved = unsavedWork()
  if (unsaved.length === 0) return
  event.preventDefault()
  for (const work of unsaved) void work.flush()
}

function finishWriting(): Promise<boolean> | undefined {
  const unsaved = unsavedWork()
  if (unsaved.length === 0) return undefined
  return Promise.all(unsaved.map((work) => work.flush())).then((written) => written.every(Boolean))
}

/** Only one study's: words that wait in another one are no reason to refuse anything here. */
const unsavedOf = (projectId: string) =>
  everywhere.flatMap((work) =>
    work
      .keys()
      .filter((key) => key === projectId || key.startsWith(`${projectId}:`))
      .map((key) => ({ work, key })),
  )

/** Writes all that waits in a study, and answers the first that could not be written. */
async function writeAll(projectId: string) {
  const unsaved = unsavedOf(projectId)
  const written = await Promise.all(unsaved.map(({ work, key }) => work.flush(key)))
  const failed = unsaved[written.indexOf(false)]
  if (!failed) return undefined
  const { work, key } = failed
  const failure = work.getError(key) ?? new Error('Your draft is waiting to save.')
  return { failure, refusal: exportRefusals.get(work)?.(key) }
}

/** Writes all that waits in a study, and fails with the sentence for what could not be written. */
export async function flushProject(projectId: string): Promise<void> {
  const failed = await writeAll(projectId)
  if (failed) throw failed.failure
}

/**
 * The same before anything of the study is exported or printed: a file without the latest corrections would
 * look as whole as any other. The sentence says where to go.
 */
export async function saveBeforeExport(projectId: string): Promise<void> {
  const failed = await writeAll(projectId)
  if (failed?.refusal) throw new Error(failed.refusal, { cause: failed.failure })
  if (failed) throw failed.failure
}

/** How far all that waits in a study is. */
export function stateOfProject(projectId: string): SaveState {
  const states = unsavedOf(projectId).map(({ work, key }) => work.getState(key))
  return states.includes('error') ? 'error' : states.length > 0 ? 'saving' : 'saved'
}

/** The first failure to write something of a study. */
export const errorOfProject = (projectId: string): unknown =>
  unsavedOf(projectId)
    .map(({ work, key }) => work.getError(key))
    .find((failure) => failure !== undefined)

export function subscribeToUnsaved(listener: () => void): () => void {
  const stops = everywhere.map((work) => work.subscribe?.(listener))
  return () => {
    for (const stop of stops) stop?.()
  }
}

/** For a study that was deleted. */
export function dropProject(projectId: string): void {
  markProjectDeleted(projectId)
  for (const { work, key } of unsavedOf(projectId)) work.drop(key)
}

/** For an interview that was deleted: what can't be saved any more would hold the window for ever. */
export function dropInterview(projectId: string, transcriptId: string): void {
  const key = `${projectId}:${transcriptId}`
  for (const unsaved of unsavedOf(projectId)) {
    if (`${unsaved.key}:`.startsWith(`${key}:`)) unsaved.work.drop(unsaved.key)
  }
}
