import { DRAFTS_KEY } from '../../shared/notes/notes'
import { readReflectionKey } from '../../shared/notes/reflectionKey'
import { ANNOTATIONS_FILE, STUDIO_NOTES_FILE } from '../../shared/study/analysisFileNames'
import { ANALYSIS_FILES, analysisFile, analysisFileNames } from '../store/analysisFiles'
import type { HistoryEntry, HistoryKeySnapshot } from '../store/historySteps'
import { changeIds } from '../store/idPlaces'
import { parseOrNull } from '../store/jsonFiles'

/** What the copy of a project calls itself and what it took over. */
export interface NewIds {
  projectId: string
  /** New ids of interviews by their old ones. */
  interviews: ReadonlyMap<string, string>
  /** New names of interview files by their old ones, for the few that have another. */
  files: ReadonlyMap<string, string>
}

export const FILES_WITH_IDS = analysisFileNames.filter(
  (file) => ANALYSIS_FILES[file].interviews.length > 0,
)

/** Fields of an extract. Quotes inside a text are escaped, so no text is taken for one. */
const NAMED = /"(project_id|transcript_id)":\s*"([^"\\]*)"/g

/** Stands near the beginning of an interview's document, and nowhere else in it. */
const OWN_PROJECT = /"project_id":\s*"[^"\\]*"/

const isInterview = (file: string) => /^transcripts\/[^/]+\.json$/.test(file)

/** The text that a copied file gets. Large ones are not parsed, which would hold everything else up. */
export function withNewIds(file: string, text: string, ids: NewIds): string {
  if (isInterview(file)) return text.replace(OWN_PROJECT, `"project_id": "${ids.projectId}"`)
  if (file === ANNOTATIONS_FILE) {
    return text.replace(NAMED, (member, name, id) => {
      const newId = name === 'project_id' ? ids.projectId : ids.interviews.get(id)
      return newId ? `"${name}": "${newId}"` : member
    })
  }
  const content = analysisFile(file).interviews.length > 0 && parseOrNull(text)
  return content ? JSON.stringify(renamed(file, content, ids), null, 2) : text
}

function renamed(file: string, content: unknown, { interviews }: NewIds): unknown {
  const idFor = (id: string) => {
    const { place, inHand } = readReflectionKey(id) ?? { place: '', inHand: id }
    return place + (interviews.get(inHand) ?? inHand)
  }
  const changed = changeIds(content, analysisFile(file).interviews, { idFor })
  return file === STUDIO_NOTES_FILE ? withOwnDrafts(changed as StudioNotes, interviews) : changed
}

type StudioNotes = Record<string, { text?: string }>

/** Drafts name interviews in their keys and in many fields; no other words in them look like such an id. */
function withOwnDrafts(notes: StudioNotes, interviews: NewIds['interviews']): StudioNotes {
  const { [DRAFTS_KEY]: drafts } = notes
  if (!drafts?.text) return notes
  const text = [...interviews].reduce((now, [from, to]) => now.replaceAll(from, to), drafts.text)
  return { ...notes, [DRAFTS_KEY]: { ...drafts, text } }
}

/** The text of a copied undo step, so that undoing it brings nothing of the old ids back; none when it can't be read. */
export function stepWithNewIds(text: string, ids: NewIds): string | null {
  try {
    const step = JSON.parse(text) as HistoryEntry
    const fileName = (file: string) => ids.files.get(file) ?? file
    const whole = (file: string, content?: string | null) =>
      content ? withNewIds(file, content, ids) : content
    const files = step.files.map(({ rel, before, after }) => {
      const file = fileName(rel)
      return { rel: file, before: whole(file, before), after: whole(file, after) }
    })
    const keys = step.keys?.map((key) => keyWithNewIds(key, ids))
    const { transcriptId } = step.meta ?? {}
    const meta = { ...step.meta, transcriptId: ids.interviews.get(transcriptId as string) }
    return JSON.stringify({ ...step, files, keys, ...(meta.transcriptId && { meta }) })
  } catch {
    return null
  }
}

/** Each kept value is treated as the one member of its file. */
function keyWithNewIds(snapshot: HistoryKeySnapshot, ids: NewIds): HistoryKeySnapshot {
  const changed = { ...snapshot }
  for (const moment of ['before', 'after', 'restored'] as const) {
    if (!(moment in snapshot)) continue
    const file = { [snapshot.key]: snapshot[moment] }
    const [member] = Object.entries(renamed(snapshot.rel, file, ids) as object)
    if (member) [changed.key, changed[moment]] = member
  }
  return changed
}
