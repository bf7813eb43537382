import { DRAFTS_KEY } from '../../../shared/notes/notes'
import { api } from '../api'
import { isOfDeletedProject } from '../deletedProjects'
import { isRecord, parseRecord } from '../pageStorage'
import { createSaveQueue } from './createSaveQueue'
import { writeBeforeClosing } from './lastWrites'

const KINDS = [
  'diary',
  'cards',
  'reasons',
  'differences',
  'passages',
  'annotations',
  'context',
  'lines',
  'tasks',
  'texts',
  'moments',
] as const
export type DraftKind = (typeof KINDS)[number]

/** All that is written and not saved yet, by keys that begin with the id of their study and a colon. */
const drafts = new Map(KINDS.map((kind) => [kind, new Map<string, unknown>()]))
const listeners = new Set<() => void>()
let latestKind: DraftKind | undefined

/** What of a study was kept until the page opened, once somebody asked for it. */
const readings = new Map<string, Promise<void>>()

const saves = createSaveQueue(async (projectId: string) => {
  // What nobody has seen yet is not to be overwritten.
  await readDrafts(projectId)
  if (!isOfDeletedProject(projectId))
    await api.studioNotes.set(projectId, DRAFTS_KEY, textOf(projectId))
}, 500)

/** Brings back what was being written in a study when the application ended. */
function readDrafts(projectId: string): Promise<void> {
  const begun = readings.get(projectId)
  if (begun) return begun
  const reading = api.studioNotes.get(projectId, DRAFTS_KEY).then(({ text }) => {
    const kept = parseRecord(text)
    for (const [kind, known] of drafts) {
      for (const [rest, draft] of Object.entries(isRecord(kept[kind]) ? kept[kind] : {})) {
        const key = `${projectId}:${rest}`
        if (!known.has(key)) known.set(key, draft)
      }
    }
    tell()
  })
  readings.set(projectId, reading)
  reading.catch(() => readings.delete(projectId))
  return reading
}

const openings = new Map<string, Promise<void>>()

/** Done once the screens of a study can open. What can't be read by then is kept, and read before anything takes its place. */
export function draftsAreRead(projectId: string): Promise<void> {
  const begun = openings.get(projectId)
  if (begun) return begun
  const opening = readDrafts(projectId)
    .catch(() => undefined)
    .then(() => void read.add(projectId))
  openings.set(projectId, opening)
  return opening
}

/** Studies whose screens can open at once. */
const read = new Set<string>()

export const areDraftsRead = (projectId: string): boolean => read.has(projectId)

/** Blank without any, which leaves nothing in the study. */
function textOf(projectId: string): string {
  const start = `${projectId}:`
  const kept = [...drafts].flatMap(([kind, all]) => {
    const own = [...all].filter(([key]) => key.startsWith(start))
    const entries = own.map(([key, draft]) => [key.slice(start.length), draft])
    return entries.length > 0 ? [[kind, Object.fromEntries(entries)]] : []
  })
  return kept.length > 0 ? JSON.stringify(Object.fromEntries(kept)) : ''
}

/** Makes the main process ask before the page goes: some of it was perhaps to be finished first. */
const hold = (event: BeforeUnloadEvent): void => event.preventDefault()

const finish = () => (saves.getState() === 'saved' ? undefined : saves.flush())

function tell(): void {
  const isHeld = [...drafts.values()].some(({ size }) => size > 0)
  if (isHeld) addEventListener('beforeunload', hold)
  else removeEventListener('beforeunload', hold)
  writeBeforeClosing(finish)
  for (const listener of listeners) listener()
}

function changed(key: string): void {
  const [projectId = ''] = key.split(':', 1)
  saves.queue(projectId, projectId)
  tell()
}

/** What was written last of all that waits, in whichever study. */
export function latestDraft(): { kind: DraftKind; key: string } | undefined {
  const kinds = latestKind ? [latestKind, ...KINDS] : KINDS
  for (const kind of kinds) {
    const key = [...(drafts.get(kind)?.keys() ?? [])].at(-1)
    if (key !== undefined) return { kind, key }
  }
  return undefined
}

/** For a study that was deleted, by its id, or an interview, by that of its study with a colon and its own. */
export function removeDraftsOf(owner: string): void {
  for (const all of drafts.values()) {
    const gone = [...all.keys()].filter((key) => key.startsWith(`${owner}:`))
    for (const key of gone) all.delete(key)
    if (gone.length > 0) changed(owner)
  }
}

/**
 * What is written and belongs to nothing that is stored yet, by keys that begin with the id of its project and a colon.
 * It is kept with the study until it is saved or given up, and closing the page is asked about while any of it is left.
 */
export class Drafts<Value> {
  private readonly drafts: Map<string, Value>

  constructor(private readonly kind: DraftKind) {
    this.drafts = drafts.get(kind) as Map<string, Value>
  }

  get(key: string): Value | undefined {
    return this.drafts.get(key)
  }

  /** Those that begin so. */
  keys(start: string): string[] {
    return [...this.drafts.keys()].filter((key) => key.startsWith(start))
  }

  set(key: string, draft: Value): void {
    if (this.drafts.get(key) === draft) return
    // The latest comes last.
    this.drafts.delete(key)
    this.drafts.set(key, draft)
    latestKind = this.kind
    changed(key)
  }

  remove(key: string): void {
    if (!this.drafts.delete(key)) return
    changed(key)
    // At once: by now it is stored elsewhere, and would be there twice after a crash.
    void saves.flush()
  }

  /** Calls the listener after every change; the answer ends that. */
  readonly subscribe = (listener: () => void): (() => void) => {
    listeners.add(listener)
    return () => listeners.delete(listener)
  }
}
