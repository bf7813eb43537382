import { randomUUID } from 'node:crypto'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { type ExtractsByTurn, type HeardTurns, takeOverVoices } from './takeOverVoices'

const WATCH_MS = 30 * 60_000

/** What a speaker identification changed, so that an editor's older copy can't undo it. */
interface IdentificationWatch {
  /** Copies that the page was given since carry it. */
  id: string
  heard: HeardTurns
  /** As they stood before: by now they may be on other turns. */
  extracts: ExtractsByTurn | undefined
  /** The speakers by segment id. */
  before: ReadonlyMap<string, string>
  /** The segment ids before, in their order, joined with "|". */
  beforeIds: string
  regrouped: boolean
  /** 30 minutes after the identification, in milliseconds. */
  until: number
}

/** By interview id; forgotten when the application ends. */
export const identified = new Map<string, IdentificationWatch>()

const idsOf = ({ segments }: TranscriptDocument) => segments.map(({ id }) => id).join('|')

/** An identification that changed nothing leaves the watch of an earlier one in place. */
export function watchIdentified(
  transcriptId: string,
  before: TranscriptDocument,
  heard: HeardTurns,
  after: TranscriptDocument,
  extracts?: ExtractsByTurn,
): void {
  const beforeIds = idsOf(before)
  const regrouped = beforeIds !== idsOf(after)
  const speakers = new Map(before.segments.map(({ id, speaker }) => [id, speaker]))
  const relabelled = before.segments.some(
    ({ id, speaker }) => (heard.get(id)?.speaker ?? speaker) !== speaker,
  )
  if (!regrouped && !relabelled) return
  const until = Date.now() + WATCH_MS
  identified.set(transcriptId, {
    id: randomUUID(),
    heard,
    extracts,
    before: speakers,
    beforeIds,
    regrouped,
    until,
  })
}

function liveWatch(transcriptId: string): IdentificationWatch | undefined {
  const watch = identified.get(transcriptId)
  if (!watch || Date.now() <= watch.until) return watch
  identified.delete(transcriptId)
  return undefined
}

/** The document as the page is given it: its saves will show that it has seen the identification. */
export function withIdentification(
  transcriptId: string,
  document: TranscriptDocument,
): TranscriptDocument {
  const watch = liveWatch(transcriptId)
  return watch ? { ...document, identification: watch.id } : document
}

/** The document to store: a copy from before the identification takes over what was found, which is answered too. */
export function upToDateWithIdentification(
  transcriptId: string,
  { identification, ...incoming }: TranscriptDocument,
): { document: TranscriptDocument; found?: HeardTurns } {
  const watch = liveWatch(transcriptId)
  if (!watch || identification === watch.id || !isStale(incoming, watch)) {
    return { document: incoming }
  }
  return { document: takeOverVoices(incoming, watch.heard, watch.extracts), found: watch.heard }
}

/** Whoever corrected a few speakers by hand still has most of the old ones. */
function isStale(incoming: TranscriptDocument, watch: IdentificationWatch): boolean {
  const { heard, before, beforeIds, regrouped } = watch
  if (idsOf(incoming) !== beforeIds) return false
  const changed = incoming.segments.filter(
    ({ id }) => heard.has(id) && heard.get(id)?.speaker !== before.get(id),
  )
  const old = changed.filter(({ id, speaker }) => speaker === before.get(id))
  return regrouped || (changed.length > 0 && old.length >= Math.ceil(0.8 * changed.length))
}
