import { byId } from '../../../shared/plain/byId'
import type {
  FamiliarisationJournal,
  FamiliarisationNote,
  StudioMapLayout,
} from '../../../shared/studio/methodWorkspace'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { isRecord } from '../../store/jsonFiles'
import { loadTranscript } from '../../store/transcriptDocuments'
import { assert, isCount, isName, isText, isWithin } from './recordChecks'

/** Checks of what the workspaces of the methods have in common. Each method has its own sentences. */

/** Follows the parents upwards: each has to be there, and none may come twice. */
export function checkNesting<Item extends { id: string; parentId?: string }>(
  item: Item,
  known: ReadonlyMap<string, Item>,
  refusals: { missing: string; circular: string },
): void {
  const passed = new Set([item.id])
  let { parentId } = item
  while (parentId) {
    const parent = known.get(parentId)
    assert(parent, refusals.missing)
    assert(!passed.has(parentId), refusals.circular)
    passed.add(parentId)
    parentId = parent.parentId
  }
}

const FURTHEST = 20_000

export function checkLayout(
  layout: unknown,
  isPositions: (value: unknown) => value is Record<string, unknown>,
  refusals: { layout: string; position: string },
): asserts layout is StudioMapLayout {
  const { spacing, positions } = isRecord(layout) ? layout : {}
  assert(isWithin(spacing, 0, 100) && isPositions(positions), refusals.layout)
  for (const [node, place] of Object.entries(positions)) {
    const isPlace =
      isRecord(place) && [place.x, place.y].every((value) => isWithin(value, -FURTHEST, FURTHEST))
    assert(isName(node) && isPlace, refusals.position)
  }
}

/** Whether a note says on which words it stands, if it stands on any. */
export const isAnchored = (note: Record<string, unknown>, isId = isText): boolean =>
  note.segmentId === undefined ||
  (isId(note.segmentId) &&
    isText(note.quote) &&
    isCount(note.start) &&
    isCount(note.end) &&
    note.start < note.end)

type Journals = Record<string, FamiliarisationJournal>

/** Only what the draft adds is looked up: a note that was stored stays, whatever became of its source. */
export function checkJournalSources(
  { id: projectId, transcripts }: ProjectDetail,
  draft: Journals = {},
  before: Journals = {},
  refusals: { journal: string; note: string },
): void {
  const interviews = byId(transcripts)
  const stored = new Map(Object.entries(before))
  for (const [key, { observations }] of Object.entries(draft)) {
    const isInterview = interviews.has(key)
    assert(isInterview || key === 'dataset' || stored.has(key), refusals.journal)
    const known = byId(stored.get(key)?.observations)
    const added = observations.filter(
      (note) => note.segmentId !== undefined && !isSameAnchor(note, known.get(note.id)),
    )
    assert(isInterview || added.length === 0, refusals.note)
    if (added.length > 0) checkAnchors(added, loadTranscript(projectId, key))
  }
}

const ANCHOR = ['segmentId', 'quote', 'start', 'end'] as const

const isSameAnchor = (note: FamiliarisationNote, stored?: FamiliarisationNote): boolean =>
  ANCHOR.every((field) => note[field] === stored?.[field])

function checkAnchors(
  notes: readonly FamiliarisationNote[],
  { segments }: TranscriptDocument,
): void {
  for (const { segmentId, quote, start, end } of notes) {
    const turn = segments.find(({ id }) => id === segmentId)
    const stands = turn && Number(end) <= turn.text.length && turn.text.slice(start, end) === quote
    assert(stands, 'That passage changed. Select it again before attaching a note.')
  }
}
