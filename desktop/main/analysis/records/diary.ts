/*
 * Keeps the reflexive diary of a study as one list in one file, which each change reads, copies
 * and writes back whole. Writing takes a ChangingStudy, while reading needs just the project id.
 * Links to supervision meetings are checked against the stored meetings when an entry is added or
 * patched, and links to codes and themes go by name, so a rename has to be carried into the
 * entries here.
 */
import { textOf } from '../../../shared/plain/textOf'
import {
  type DiaryEntry,
  type DiaryLink,
  type DiaryPatch,
  EMPTY_DIARY,
  type NewDiaryEntry,
  type SupervisionLink,
} from '../../../shared/records/diary'
import { reflectingOn } from '../../../shared/records/diaryWording'
import { DIARY_FILE } from '../../../shared/study/analysisFileNames'
import { diaryPath } from '../../store/analysisFolder'
import { auditLog } from '../../store/auditTrail'
import { completeRecords } from '../../store/completeRecords'
import { readJson } from '../../store/jsonFiles'
import { newRecord, patchRecord } from '../../store/storedRecords'
import { type ChangingStudy, withoutUndo, writeRecords } from '../../store/writeRecords'
import { readSupervision } from './supervisionFile'

/** In the order in which they were written. */
export const listDiary = (projectId: string): DiaryEntry[] =>
  completeRecords(readJson<DiaryEntry[]>(diaryPath(projectId), []), EMPTY_DIARY)

export const writeDiary = (projectId: ChangingStudy, entries: readonly DiaryEntry[]): void =>
  writeRecords(projectId, DIARY_FILE, entries)

export const findDiaryEntry = (projectId: string, entryId: string): DiaryEntry | undefined =>
  listDiary(projectId).find(({ id }) => id === entryId)

export function addDiaryEntry(projectId: ChangingStudy, input: NewDiaryEntry): DiaryEntry {
  const { at, about, supervision } = input
  const title = input.title?.trim()
  // Either one is enough: a blank title with some text passes, and so does a title without text.
  if (!title && !input.text?.trim()) throw new Error('Write a title or some reflection text first.')
  // The optional fields are spread in only when they hold something usable, so they are otherwise
  // absent. A moment of 0 is kept, being finite and not below zero, while -1 and the string '12'
  // are left out. The text is stored untrimmed.
  const entry = newRecord({
    title: title || 'Untitled reflection',
    text: input.text ?? '',
    tags: tidyTags(input.tags ?? []),
    transcript_id: input.transcript_id ?? '',
    ...(Number.isFinite(at) && Number(at) >= 0 && { at }),
    links: input.links ?? [],
    ...(about && { about }),
    ...(isLink(supervision) && { supervision: standingLink(projectId, supervision) }),
  })
  writeDiary(projectId, [...listDiary(projectId), entry])
  auditLog(projectId, `reflexive diary entry added: "${entry.title}"`)
  return entry
}

/**
 * Turns [' sea ', ' '] into ['sea']. Duplicates stay.
 */
const tidyTags = (tags: readonly string[]): string[] =>
  tags.map((tag) => tag.trim()).filter(Boolean)

/** Whether it says what the entry is for; the meeting may still be open. */
export const isLink = (link: SupervisionLink | null | undefined): link is SupervisionLink =>
  link?.part === 'bring' || link?.part === 'notes'

/**
 * Builds a new object from the two known fields, so extra ones in the input are not stored.
 */
export const tidyLink = ({ meeting_id, part }: SupervisionLink): SupervisionLink => ({
  meeting_id: textOf(meeting_id),
  part,
})

/** A meeting can be removed while a note for it is being written: the note then waits for another date. */
function standingLink(projectId: string, link: SupervisionLink): SupervisionLink {
  // The id is made a text before it is compared, and one that matches no stored meeting becomes
  // the empty id, which means waiting.
  const { meeting_id, part } = tidyLink(link)
  const isThere = readSupervision(projectId).meetings.some(({ id }) => id === meeting_id)
  return { meeting_id: isThere ? meeting_id : '', part }
}

/** A blank title keeps the old one. */
export function updateDiaryEntry(
  projectId: ChangingStudy,
  entryId: string,
  patch: DiaryPatch,
): DiaryEntry {
  const entries = listDiary(projectId)
  // An unknown id gives -1, and entries[-1] is undefined, so the check below catches it.
  const index = entries.findIndex(({ id }) => id === entryId)
  const stored = entries[index]
  if (!stored) throw new Error('Diary entry not found.')
  const { supervision } = patch
  // Fields that are undefined in the patch keep their stored value, which is why an unusable
  // supervision link becomes undefined here and leaves the old one standing.
  const entry = patchRecord(stored, {
    ...patch,
    title: patch.title?.trim() ? patch.title : stored.title,
    tags: patch.tags && tidyTags(patch.tags),
    supervision: isLink(supervision) ? standingLink(projectId, supervision) : undefined,
  })
  // Null asks for the link to be taken away. It was turned into undefined above, which keeps the
  // stored link, so it has to be deleted from the result.
  if (supervision === null) delete entry.supervision
  writeDiary(projectId, entries.with(index, entry))
  return entry
}

/** Entries know codes and themes by name. A damaged diary is no reason to keep those from being renamed. */
export function renameDiaryLinks(
  projectId: ChangingStudy,
  kind: DiaryLink['kind'],
  from: string,
  to: string,
): void {
  if (from === to) return
  const entries = entriesIfReadable(projectId)
  const leadsThere = (link: DiaryLink) => link.kind === kind && link.ref === from
  const isLinked = ({ links = [] }: DiaryEntry) => links.some(leadsThere)
  // Leaves the file alone when no entry is concerned. This also covers a damaged diary, which is
  // read as an empty list and must not be written back as one.
  if (!entries.some(isLinked)) return
  // A link that already has the new name is dropped first, or the entry would end up with it
  // twice: links to A and B, with A renamed to B, become a single link to B.
  const follow = (links: readonly DiaryLink[]) =>
    links
      .filter((link) => link.kind !== kind || link.ref !== to)
      .map((link) => (leadsThere(link) ? { ...link, ref: to } : link))
  writeDiary(
    projectId,
    entries.map((entry) => (isLinked(entry) ? { ...entry, links: follow(entry.links) } : entry)),
  )
}

/**
 * Older reflections know what was in hand only by its name in their title. They get its id before that name
 * changes, which stays true when the change is undone.
 */
export function tieReflections(projectId: string, item: { id: string; name: string }): void {
  const title = reflectingOn(item.name.trim())
  // Only an entry tied to nothing yet qualifies, and its title must match exactly; one that was
  // retitled is left as it is.
  const isOnIt = ({ about, transcript_id, links = [], ...entry }: DiaryEntry) =>
    !about && !transcript_id && links.length === 0 && entry.title === title
  const entries = entriesIfReadable(projectId)
  if (!entries.some(isOnIt)) return
  // Written outside the undo history, so that undoing the rename does not take the id away again.
  writeDiary(
    withoutUndo(projectId),
    entries.map((entry) => (isOnIt(entry) ? { ...entry, about: item.id } : entry)),
  )
}

/**
 * Only for changes that merely touch the diary in passing. Callers must not write the result back
 * without finding a match in it first.
 */
function entriesIfReadable(projectId: string): DiaryEntry[] {
  try {
    return listDiary(projectId)
  } catch {
    return []
  }
}

export function removeDiaryEntry(projectId: ChangingStudy, { id, title }: DiaryEntry): void {
  // Removal goes by id alone; the title serves the audit line.
  writeDiary(
    projectId,
    listDiary(projectId).filter((entry) => entry.id !== id),
  )
  auditLog(projectId, `reflexive diary entry deleted: "${title}"`)
}
