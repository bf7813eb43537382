import type { Annotation, ExploratoryNoteKind } from '../../../shared/coding/annotations'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KIND_LABEL } from '../../../shared/coding/noteKinds'
import { refillFreeText, removeNoteBlock, replaceNoteBlock } from '../../../shared/ipa/noteField'
import { claimedBlocks, type PageNote, pageNotes } from '../../../shared/ipa/pageNotes'
import { appendNoteLine } from '../../../shared/notes/appendNoteLine'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { latestExtracts } from '../extractEdits'
import type { TurnChange } from '../Interview'
import type { OpenInterview } from '../useInterview'
import type { Page } from './Page'

/** A note among all on its turn. */
interface Found {
  turn: TranscriptSegment
  note: PageNote
  notes: PageNote[]
}

/** A note as it stands now. */
function find(
  { interview }: OpenInterview,
  turn: TranscriptSegment,
  extracts: readonly Annotation[],
  key: string,
): Found | undefined {
  const notes = pageNotes(turn, interview.withNotes(extracts))
  const note = notes.find((each) => each.key === key)
  return note && { turn, note, notes }
}

/** The field of a note with another text in its place; without one, its lines go. */
function fieldWith({ turn, note, notes }: Found, text: string): string {
  const field = turn[NOTE_FIELDS[note.kind]]
  if (!note.block) return refillFreeText(field, claimedBlocks(notes, note.kind), text)
  return text ? replaceNoteBlock(field, note.block, text) : removeNoteBlock(field, note.block)
}

/** What is typed into a note shows at once, and is stored after a pause. While it is empty, it waits. */
export function writeInPlace(page: Page, turnId: string, key: string, typed: string): void {
  const { desk, open } = page
  const turn = open.interview.getTurn(turnId)
  const found = turn && find(open, turn, open.extracts[turnId] ?? [], key)
  const text = typed.trim()
  if (!found || !text) return
  const { kind, annotationId } = found.note
  desk.forgetOffer()
  open.interview.write(
    turnId,
    { [NOTE_FIELDS[kind]]: fieldWith(found, text) },
    annotationId ? { [annotationId]: { note_kind: kind, note_text: text } } : undefined,
  )
}

/** Changes a note after all that was asked for before, and answers it as it was. Its interview may be left by then. */
async function changeNote(
  open: OpenInterview,
  turnId: string,
  key: string,
  next: (found: Found) => TurnChange | undefined,
): Promise<PageNote | undefined> {
  await open.interview.storeTyped()
  const extracts = await latestExtracts(open, { id: turnId })
  let found: Found | undefined
  await open.interview.store(turnId, (turn) => {
    found = find(open, turn, extracts, key)
    return (found && next(found)) ?? { fields: {} }
  })
  return found?.note
}

/** Answers whether it was done; then it stays open in its new place. */
export function moveNote(
  page: Page,
  turnId: string,
  { key }: PageNote,
  to: ExploratoryNoteKind,
): Promise<boolean> {
  const { desk, open } = page
  return desk.change(() =>
    changeNote(open, turnId, key, (found) => {
      const { text, annotationId, kind } = found.note
      // A second press can come before the first has moved it.
      if (kind === to) return undefined
      const [from, into] = [NOTE_FIELDS[kind], NOTE_FIELDS[to]]
      if (page.get().editing === key && !annotationId) {
        page.set({ editing: `free:${turnId}:${to}` })
      }
      return {
        fields: { [from]: fieldWith(found, ''), [into]: appendNoteLine(found.turn[into], text) },
        notes: annotationId ? { [annotationId]: { note_kind: to, note_text: text } } : undefined,
        step: 'Change note',
      }
    }),
  )
}

/** Takes a note away. What else is saved with its words stays. Answers whether it was done. */
export function removeNote(
  { desk, open }: Page,
  turnId: string,
  { key }: PageNote,
): Promise<boolean> {
  return desk.change(async () => {
    const removed = await changeNote(open, turnId, key, (found) => {
      const { annotationId, kind } = found.note
      return {
        fields: { [NOTE_FIELDS[kind]]: fieldWith(found, '') },
        notes: annotationId ? { [annotationId]: null } : undefined,
        step: 'Remove note',
      }
    })
    if (removed) void desk.sayDone(`${NOTE_KIND_LABEL[removed.kind]} note removed.`)
  })
}
