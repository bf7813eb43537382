/*
 * Keeps small choices for each study in page storage and reads them back with a fallback, so that
 * a missing or unknown name turns into a usual one. The project id at the end of each storage key
 * keeps studies apart. The last function stores nothing: it judges from annotations and note
 * fields whether an interview was worked on.
 */
import type { Annotation, ExploratoryNoteKind } from '../../../shared/coding/annotations'
import { NOTE_KINDS, SEGMENT_FIELD } from '../../../shared/coding/noteKinds'
import { has } from '../../../shared/plain/has'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { read, readStrings, safeWrite } from '../../frame/pageStorage'

// What the reading page remembers of each study.

/** Reading undisturbed by what was written earlier, or writing. */
export type Lens = 'reflect' | 'annotate'
/** Which notes are shown. */
export type NotesPass = 'all' | ExploratoryNoteKind

/**
 * Readers and writers share these builders. Another prefix would leave behind what is already
 * stored under the present one.
 */
const lensKey = (projectId: string) => `kw-ipa-lens-${projectId}`
const passKey = (projectId: string) => `kw-ipa-notes-pass-${projectId}`
const kindKey = (projectId: string) => `kw-ipa-note-kind-${projectId}`
const hintKey = (projectId: string) => `kw-ipa-notes-hint-${projectId}`
const readKey = (projectId: string) => `kw-ipa-read-${projectId}`

/**
 * Anything but the exact text 'reflect' reads as 'annotate', also when nothing was stored.
 */
export const readLens = (projectId: string): Lens =>
  read(lensKey(projectId)) === 'reflect' ? 'reflect' : 'annotate'
export const saveLens = (projectId: string, lens: Lens): void => safeWrite(lensKey(projectId), lens)

export function readNotesPass(projectId: string): NotesPass {
  const kept = read(passKey(projectId))
  // A stored 'all' is no note kind, so it comes back through the fallback.
  return has(NOTE_KINDS, kept) ? kept : 'all'
}
export const saveNotesPass = (projectId: string, pass: NotesPass): void =>
  safeWrite(passKey(projectId), pass)

/** The kind that the last note was written as. */
export function readNoteKind(projectId: string): ExploratoryNoteKind {
  const kept = read(kindKey(projectId))
  // Here 'all' is no valid answer, since a new note needs one kind; it reads as 'exploratory'.
  return has(NOTE_KINDS, kept) ? kept : 'exploratory'
}
export const saveNoteKind = (projectId: string, kind: ExploratoryNoteKind): void =>
  safeWrite(kindKey(projectId), kind)

/** Nobody needs to be told any more where notes gather. */
export const readNotesHintDone = (projectId: string): boolean => read(hintKey(projectId)) === 'done'
export const saveNotesHintDone = (projectId: string): void => safeWrite(hintKey(projectId), 'done')

export const hasReadInterview = (projectId: string, transcriptId: string): boolean =>
  readStrings(readKey(projectId)).includes(transcriptId)

export function markInterviewRead(projectId: string, transcriptId: string): void {
  const known = readStrings(readKey(projectId))
  // A known interview leaves the stored text untouched.
  if (known.includes(transcriptId)) return
  // The list is written anew from its strings, without duplicates: `["a", 3, "b"]` with c added
  // becomes `["a","b","c"]`.
  safeWrite(readKey(projectId), JSON.stringify([...new Set(known), transcriptId]))
}

/** Whether anything was made of an interview yet. */
export const interviewWorked = (
  { segments }: Pick<TranscriptDocument, 'segments'>,
  annotations: readonly Annotation[],
  transcriptId: string,
): boolean =>
  annotations.some(({ transcript_id }) => transcript_id === transcriptId) ||
  segments.some((turn) =>
    Object.values(SEGMENT_FIELD).some((field) => (turn[field] ?? '').trim() !== ''),
  )
