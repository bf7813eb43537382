import type { Annotation } from '../../shared/coding/annotations'
import { isNoteKind, NOTE_FIELDS } from '../../shared/coding/noteFields'
import { textOf } from '../../shared/plain/textOf'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { type ChangedTurn, changedMembers } from './changedTurns'
import type { NoteChange } from './lastNoteChange'

/**
 * A note lives in the extracts and as a line of its turn, and the page saves the two one after the
 * other. These rules tell a save that only brings the second, so that one undo takes back both.
 */
export const MIRROR_WINDOW = 5000

type Member = keyof TranscriptSegment

/** The text that was added below what a field held; nothing when it changed otherwise. */
export function lineAdded(before: unknown, after: unknown): string | undefined {
  const [earlier, later] = [textOf(before), textOf(after)]
  if (!earlier) return later || undefined
  const start = `${earlier}\n`
  return later.startsWith(start) ? later.slice(start.length) || undefined : undefined
}

/** Whether a field lost a note that stood there as whole lines, and nothing else. */
export function blockRemoved(before: unknown, after: unknown, note: string): boolean {
  const [earlier, later] = [textOf(before), textOf(after)]
  if (!note) return false
  for (let at = earlier.indexOf(note); at >= 0; at = earlier.indexOf(note, at + 1)) {
    const end = at + note.length
    if (at > 0 && earlier[at - 1] !== '\n') continue
    if (end < earlier.length && !/[\r\n]/.test(earlier.charAt(end))) continue
    const rest = earlier.slice(earlier[end] === '\r' ? end + 1 : end)
    const remainder = at > 0 ? earlier.slice(0, at - 1) + rest : rest.replace(/^\n/, '')
    if (remainder === later) return true
  }
  return false
}

const isRecent = (time: number, now: number, window: number) =>
  now - time >= 0 && now - time < window

/** The one turn that changed, when it is the same turn on both sides. */
function onlyTurn(turns: readonly ChangedTurn[]): ChangedTurn | undefined {
  const [turn, ...others] = turns
  return turn && others.length === 0 && turn[0].id === turn[1].id ? turn : undefined
}

/** Whether a save only adds the line of the note that was just written. */
export function isNoteMirror(
  turns: readonly ChangedTurn[],
  transcriptId: string,
  newestAnnotation: () => Annotation | undefined,
  now: number,
  window = MIRROR_WINDOW,
): boolean {
  const turn = onlyTurn(turns)
  if (!turn) return false
  const [before, after] = turn
  const members = changedMembers(before, after)
  if (!members.every((name) => lineAdded(before[name], after[name]))) return false
  const [field, ...others] = members.filter((name) => name !== 'experiential_statement')
  if (!field || others.length > 0 || !isNoteField(field)) return false
  const note = newestAnnotation()
  return (
    note?.transcript_id === transcriptId &&
    note.line_number === after.line_number &&
    noteField(note.note_kind) === field &&
    note.note_text === lineAdded(before[field], after[field]) &&
    isRecent(Date.parse(note.created_at), now, window)
  )
}

const isNoteField = (name: Member) => Object.values<Member>(NOTE_FIELDS).includes(name)
const noteField = (kind: string) => (isNoteKind(kind) ? NOTE_FIELDS[kind] : undefined)

/** Whether a save only moves or removes the line of the note that was just changed. */
export function isNoteChangeMirror(
  turns: readonly ChangedTurn[],
  transcriptId: string,
  change: NoteChange | undefined,
  now: number,
  window = MIRROR_WINDOW,
): boolean {
  const turn = onlyTurn(turns)
  if (!turn || change?.transcriptId !== transcriptId) return false
  const { id, line_number } = turn[1]
  if (id !== change.segmentId && line_number !== change.line) return false
  if (!isRecent(change.at, now, window)) return false
  const from = noteField(change.before.kind)
  const to = change.after ? noteField(change.after.kind) : undefined
  if (!from || from === to || (change.after && !to)) return false

  const [before, after] = turn
  const isExpected = (name: Member) => name === from || name === to
  const removed = [change.before, change.after].some((note) =>
    blockRemoved(before[from], after[from], note?.text ?? ''),
  )
  return (
    changedMembers(before, after).every(isExpected) &&
    removed &&
    (!to || lineAdded(before[to], after[to]) === change.after?.text)
  )
}

/** Whether a save changes experiential statements and nothing else. */
export function onlyStatementMirrorsChanged(turns: readonly ChangedTurn[]): boolean {
  return (
    turns.every(([before, after]) =>
      changedMembers(before, after).every((name) => name === 'experiential_statement'),
    ) &&
    turns.some(
      ([before, after]) =>
        (before.experiential_statement ?? '') !== (after.experiential_statement ?? ''),
    )
  )
}

/** The editor shows "SPEAKER_00" as "Speaker 1" and saves that on opening: nobody's change. */
export function onlySpeakersMadeReadable(turns: readonly ChangedTurn[]): boolean {
  return turns.length > 0 && turns.every(isMadeReadable)
}

function isMadeReadable([before, after]: ChangedTurn): boolean {
  const others = changedMembers(before, after).filter(
    (name) => name !== 'speaker' && (name !== 'anonymised_speaker' || after[name]),
  )
  const readable = readableSpeaker(before.speaker)
  return others.length === 0 && before.speaker !== readable && after.speaker === readable
}
