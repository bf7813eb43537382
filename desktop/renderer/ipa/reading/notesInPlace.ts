import type { ExploratoryNoteKind } from '../../../shared/coding/annotations'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KIND_LABEL } from '../../../shared/coding/noteKinds'
import { refillFreeText, removeNoteBlock, replaceNoteBlock } from '../../../shared/ipa/noteField'
import { claimedBlocks, type PageNote, pageNotes } from '../../../shared/ipa/pageNotes'
import { appendNoteLine } from '../../../shared/notes/appendNoteLine'
import type { Page } from './Page'

/** A note as it stands now, in its turn. */
function find({ desk }: Page, turnId: string, key: string) {
  const { open } = desk
  const turn = open?.interview.getTurn(turnId)
  if (!open || !turn) return undefined
  const notes = pageNotes(turn, open.interview.withNotes(open.extracts[turnId] ?? []))
  const note = notes.find((each) => each.key === key)
  return note && { open, turn, note, notes }
}

type Found = NonNullable<ReturnType<typeof find>>

/** The field of a note with another text in its place; without one, its lines go. */
function fieldWith({ turn, note, notes }: Found, text: string): string {
  const field = turn[NOTE_FIELDS[note.kind]]
  if (!note.block) return refillFreeText(field, claimedBlocks(notes, note.kind), text)
  return text ? replaceNoteBlock(field, note.block, text) : removeNoteBlock(field, note.block)
}

/** What is typed into a note shows at once, and is stored after a pause. While it is empty, it waits. */
export function writeInPlace(page: Page, turnId: string, key: string, typed: string): void {
  const found = find(page, turnId, key)
  const text = typed.trim()
  if (!found || !text) return
  const { kind, annotationId } = found.note
  page.desk.forgetOffer()
  found.open.interview.write(
    turnId,
    { [NOTE_FIELDS[kind]]: fieldWith(found, text) },
    annotationId ? { [annotationId]: { note_kind: kind, note_text: text } } : undefined,
  )
}

/** Answers whether it was done; then it stays open in its new place. */
export async function moveNote(
  page: Page,
  turnId: string,
  { key }: PageNote,
  to: ExploratoryNoteKind,
): Promise<boolean> {
  return page.desk.change(async () => {
    await page.desk.open?.interview.storeTyped()
    const found = find(page, turnId, key)
    // A second press can come before the first has moved it.
    if (!found || found.note.kind === to) return
    const { open, turn, note } = found
    const { text, annotationId, kind } = note
    const [from, into] = [NOTE_FIELDS[kind], NOTE_FIELDS[to]]
    if (page.get().editing === key && !annotationId) {
      page.set({ editing: `free:${turnId}:${to}` })
    }
    await open.interview.store(
      turnId,
      { [from]: fieldWith(found, ''), [into]: appendNoteLine(turn[into], text) },
      annotationId ? { [annotationId]: { note_kind: to, note_text: text } } : undefined,
    )
  })
}

/** Takes a note away. What else is saved with its words stays. Answers whether it was done. */
export const removeNote = (page: Page, turnId: string, { key }: PageNote): Promise<boolean> =>
  page.desk.change(async () => {
    await page.desk.open?.interview.storeTyped()
    const found = find(page, turnId, key)
    if (!found) return
    const { annotationId, kind } = found.note
    await found.open.interview.store(
      turnId,
      { [NOTE_FIELDS[kind]]: fieldWith(found, '') },
      annotationId ? { [annotationId]: null } : undefined,
    )
    void page.desk.sayDone(`${NOTE_KIND_LABEL[kind]} note removed.`)
  })
