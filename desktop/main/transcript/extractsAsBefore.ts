import type { Annotation } from '../../shared/coding/annotations'
import { resolveStatementSpan } from '../../shared/coding/statementSpan'
import { byId } from '../../shared/plain/byId'
import { keepEqual } from '../../shared/plain/keepEqual'
import { ANNOTATIONS_FILE } from '../../shared/study/analysisFileNames'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { movedExtracts } from '../analysis/coding/movedExtracts'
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
  /** The ids of the turns that a split has given some of its words to, until those are joined to it again. */
  givenTo: readonly string[]
}

/** The editor takes back as many steps. */
const MOST_CHANGES = 5000

/** By interview, and no longer than the application is open: so are the steps of the editor. */
const changed = new Map<string, Earlier[]>()

/** To be told of each extract that gets other words, with the turns that these stand in. */
export function rememberExtract(
  extract: Annotation,
  text: string,
  now: Extracts,
  turnIds: readonly string[] = [],
): void {
  const { id, transcript_id, segment_id } = extract
  const parts = now.flatMap((part) => (part.id === id ? [] : part.id))
  const givenTo = turnIds.length > 1 ? turnIds.filter((turnId) => turnId !== segment_id) : []
  const change = { extract, text, parts, givenTo }
  const changes = changed.get(transcript_id) ?? []
  changed.set(transcript_id, changes)
  changes.push(change)
  if (changes.length > MOST_CHANGES) changes.shift()
}

/** An extract as it is once an interview is saved, given what its turn said when it was as it is given. */
export function followedFrom(
  extract: Annotation,
  text: string,
  after: TranscriptDocument,
): Annotation {
  const segments = after.segments.map((turn) =>
    turn.id === extract.segment_id ? { ...turn, text } : turn,
  )
  const before = () => ({ ...after, segments })
  return movedExtracts([extract], extract.transcript_id, before, after)?.[0] ?? extract
}

/**
 * The extracts, with those as they were whose turns say again what they said then, as after an undo in the editor, or
 * were joined again after a split: the words alone don't tell that two halves were one. What was written on an extract
 * since then stands.
 */
export function extractsAsBefore(
  projectId: string,
  transcriptId: string,
  extracts: Extracts,
  document: TranscriptDocument,
): Extracts {
  const changes = changed.get(transcriptId)
  if (!changes) return extracts
  const [turns, now] = [byId(document.segments), byId(extracts)]
  const textOf = ({ segment_id = '' }: Annotation) => turns.get(segment_id)?.text ?? ''
  const isFound = (extract: Annotation) => resolveStatementSpan(extract, textOf(extract))
  const back = new Map<string, Annotation>()
  const joined = new Set<string>()
  /** By the id of an extract, also what was made of the parts themselves. */
  const partsSince = new Map<string, string[]>()
  for (const change of changes.toReversed()) {
    const { extract, text, givenTo } = change
    const { id, updated_at } = extract
    if (change.parts.length > 0) {
      const made = change.parts.flatMap((part) => [part, ...(partsSince.get(part) ?? [])])
      partsSince.set(id, [...made, ...(partsSince.get(id) ?? [])])
    }
    const current = now.get(id)
    if (back.has(id) || current?.updated_at !== updated_at) continue
    const parts = (partsSince.get(id) ?? []).flatMap((part) => now.get(part) ?? [])
    const isJoined = givenTo.length > 0 && !givenTo.some((turnId) => turns.has(turnId))
    if (isJoined) change.givenTo = []
    const whole =
      textOf(extract) === text
        ? extract
        : isJoined && joinedAgain(change, [current, ...parts], document)
    const turn = whole && turns.get(whole.segment_id ?? '')
    if (!turn || (!isFound(whole) && isFound(current))) continue
    // A split that is done again leaves them in turns of their own.
    const within = parts.filter((part) => part.segment_id === turn.id)
    if (within.some((part) => isUsed(projectId, part))) continue
    for (const part of within) joined.add(part.id)
    const { id: segment_id, line_number, speaker } = turn
    const { quote, quote_start, quote_end, timestamp } = whole
    const place = { segment_id, line_number, speaker, quote, quote_start, quote_end, timestamp }
    back.set(id, keepEqual(current, { ...current, ...place }))
  }
  const isBack = [...back].some(([id, extract]) => extract !== now.get(id))
  if (!isBack && joined.size === 0) return extracts
  return extracts.flatMap((extract) =>
    joined.has(extract.id) ? [] : (back.get(extract.id) ?? extract),
  )
}

/** An extract whose parts stand in one turn again, which may be the one above that it was joined to. */
function joinedAgain(
  { extract, text }: Earlier,
  parts: Extracts,
  document: TranscriptDocument,
): Annotation | undefined {
  const { segment_id } = parts[0] ?? extract
  if (segment_id === extract.segment_id) return followedFrom(extract, text, document)
  const now = document.segments.find(({ id }) => id === segment_id)?.text ?? ''
  const places = parts.flatMap((part) => {
    const found = part.segment_id === segment_id && resolveStatementSpan(part, now)
    // Only a coded passage has a part for its beginning and one for its end.
    const wordsBefore = Math.max(0, extract.quote.indexOf(part.quote))
    return found ? Math.max(0, found.start - wordsBefore) : []
  })
  const span = resolveStatementSpan(extract, text)
  if (!span || places.length === 0) return undefined
  const start = Math.min(...places)
  const place = { segment_id, quote_start: start, quote_end: start + extract.quote.length }
  return followedFrom(
    { ...extract, ...place },
    now.slice(0, start) + text.slice(span.start),
    document,
  )
}

/** Whether anything was done with a part since it was made. */
const isUsed = (projectId: string, { id, created_at, updated_at }: Annotation): boolean =>
  created_at !== updated_at ||
  analysisFileNames.some(
    (file) => file !== ANNOTATIONS_FILE && readProjectFile(projectId, file)?.includes(id),
  )
