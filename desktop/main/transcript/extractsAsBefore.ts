import type { Annotation } from '../../shared/coding/annotations'
import { byId } from '../../shared/plain/byId'
import { keepEqual } from '../../shared/plain/keepEqual'
import { ANNOTATIONS_FILE } from '../../shared/study/analysisFileNames'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { analysisFileNames } from '../store/analysisFiles'
import { readProjectFile } from '../store/projectFiles'

type Extracts = readonly Annotation[]

/** An extract before the words of its turn were changed. */
interface Earlier {
  extract: Annotation
  /** What its turn said. */
  text: string
  /** The ids of those that a split has made of it. */
  parts: readonly string[]
}

/** The editor takes back as many steps. */
const MOST_CHANGES = 5000

/** By interview, and no longer than the application is open: so are the steps of the editor. */
const changed = new Map<string, Earlier[]>()

/** To be told of each extract that gets other words. */
export function rememberExtract(
  extract: Annotation,
  { segments }: TranscriptDocument,
  now: Extracts,
): void {
  const { id, transcript_id, segment_id } = extract
  const turn = segments.find((each) => each.id === segment_id)
  if (!turn) return
  const parts = now.flatMap((part) => (part.id === id ? [] : part.id))
  const changes = [...(changed.get(transcript_id) ?? []), { extract, text: turn.text, parts }]
  changed.set(transcript_id, changes.slice(-MOST_CHANGES))
}

/**
 * The extracts, with those as they were whose turns say again what they said then, as after an undo in the editor: the
 * words alone don't tell that two halves were one. What was written on an extract since then stands.
 */
export function extractsAsBefore(
  projectId: string,
  transcriptId: string,
  extracts: Extracts,
  { segments }: TranscriptDocument,
): Extracts {
  const changes = changed.get(transcriptId)
  if (!changes) return extracts
  const [turns, now] = [byId(segments), byId(extracts)]
  const back = new Map<string, Annotation>()
  const joined = new Set<string>()
  for (const [index, { extract, text }] of [...changes.entries()].reverse()) {
    const { id, quote, quote_start, quote_end, timestamp, updated_at } = extract
    const [turn, current] = [turns.get(extract.segment_id ?? ''), now.get(id)]
    if (back.has(id) || turn?.text !== text || current?.updated_at !== updated_at) continue
    // A split that is done again leaves them in turns of their own.
    const parts = partsSince(id, changes.slice(index))
      .flatMap((part) => now.get(part) ?? [])
      .filter((part) => part.segment_id === turn.id)
    if (parts.some((part) => isUsed(projectId, part))) continue
    for (const part of parts) joined.add(part.id)
    const { id: segment_id, line_number, speaker } = turn
    const place = { segment_id, line_number, speaker, quote, quote_start, quote_end, timestamp }
    back.set(id, keepEqual(current, { ...current, ...place }))
  }
  const isBack = [...back].some(([id, extract]) => extract !== now.get(id))
  if (!isBack && joined.size === 0) return extracts
  return extracts.flatMap((extract) =>
    joined.has(extract.id) ? [] : (back.get(extract.id) ?? extract),
  )
}

/** Also what was made of the parts themselves. */
function partsSince(id: string, changes: readonly Earlier[]): string[] {
  const ids = new Set([id])
  for (const { extract, parts } of changes) {
    if (ids.has(extract.id)) for (const part of parts) ids.add(part)
  }
  return [...ids].slice(1)
}

/** Whether anything was done with a part since it was made. */
const isUsed = (projectId: string, { id, created_at, updated_at }: Annotation): boolean =>
  created_at !== updated_at ||
  analysisFileNames.some(
    (file) => file !== ANNOTATIONS_FILE && readProjectFile(projectId, file)?.includes(id),
  )
