import type { StudioNote } from '../../../shared/notes/notes'
import { readReflectionKey } from '../../../shared/notes/reflectionKey'
import type { DiaryEntry, NewDiaryEntry } from '../../../shared/records/diary'
import { diaryAddLabel } from '../../../shared/records/diaryWording'
import { DIARY_FILE, STUDIO_NOTES_FILE } from '../../../shared/study/analysisFileNames'
import { change } from '../../store/change'
import { readKey, withKey } from '../../store/historyKeys'
import { isRecord, parseOrNull } from '../../store/jsonFiles'
import { readProjectFile, writeProjectFile } from '../../store/projectFiles'
import { listProjectIds } from '../../store/projects'
import type { ChangingStudy } from '../../store/writeRecords'
import { addDiaryEntry } from '../records/diary'

type StoredNote = Omit<StudioNote, 'transcript_id'>

/** A damaged file reads as empty. One that can't be opened just now is a failure: its drafts are still there. */
export function getStudioNote(projectId: string, key: string): StudioNote {
  const stored = readKey(readProjectFile(projectId, STUDIO_NOTES_FILE), key) as StoredNote | null
  return { transcript_id: key, text: stored?.text ?? '', updated_at: stored?.updated_at ?? '' }
}

/** The text is kept as it was typed; a blank one leaves no note. */
export function setStudioNote(projectId: string, key: string, text: string): StudioNote {
  const note: StoredNote | null = text.trim()
    ? { text, updated_at: new Date().toISOString() }
    : null
  const notes = readProjectFile(projectId, STUDIO_NOTES_FILE)
  writeProjectFile(projectId, STUDIO_NOTES_FILE, withKey(notes, key, note))
  return getStudioNote(projectId, key)
}

/** Turns the draft into a diary entry. One undo takes the entry out again and brings the draft back. */
export function keepStudioNote(projectId: string, key: string, input: NewDiaryEntry): DiaryEntry {
  const label = input.supervision ? diaryAddLabel(input) : 'Save reflection'
  const keep = (study: ChangingStudy) => {
    const entry = addDiaryEntry(study, input)
    setStudioNote(projectId, key, '')
    return entry
  }
  return change(projectId, label, [DIARY_FILE], keep, {
    keys: [{ rel: STUDIO_NOTES_FILE, key, merge: 'text' }],
  })
}

/** So that the words are found again once the theme has another name. */
export function moveThemeDrafts(projectId: string, from: string, to: string): void {
  if (from === to) return
  const notes = parseOrNull(readProjectFile(projectId, STUDIO_NOTES_FILE))
  for (const key of isRecord(notes) ? Object.keys(notes) : []) {
    const { place = '', inHand } = readReflectionKey(key) ?? {}
    if (!place.startsWith('reflection:ipa:') || inHand !== from) continue
    migrateStudioNote(projectId, place + to, getStudioNote(projectId, key).text)
    setStudioNote(projectId, key, '')
  }
}

/** Takes over a draft from where older versions kept it. Answers whether it is stored here now. */
export function migrateStudioNote(projectId: string, transcriptId: string, text: string): boolean {
  const added = text.trim()
  if (!added || !listProjectIds().includes(projectId)) return false
  const { text: current } = getStudioNote(projectId, transcriptId)
  if (!current.includes(added)) {
    const joined = current.trim() ? `${current.trimEnd()}\n\n${added}` : text
    setStudioNote(projectId, transcriptId, joined)
  }
  return true
}
