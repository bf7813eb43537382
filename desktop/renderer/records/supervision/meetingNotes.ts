import type { DiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../frame/api'
import { createSaveQueue } from '../../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../../frame/saving/unsavedWork'
import { recordIn } from '../../study/recordIn'
import { stored } from '../../study/stored'

interface MeetingNotes {
  projectId: string
  meeting: SupervisionMeeting
  /** As it was when they were begun, if they were written in one. */
  entry: Pick<DiaryEntry, 'id' | 'text'> | undefined
  /** For a new entry. */
  title: string
  text: string
}

/** The notes of every meeting, as they are being written. */
export const meetingNotes = joinUnsavedWork(createSaveQueue(save, 700))

export const notesKey = (projectId: string, meetingId: string): string =>
  `${projectId}:${meetingId}`

/** By key, what was just stored: what was typed meanwhile goes on from there. */
const written = new Map<string, DiaryEntry>()

async function save({ projectId, meeting, entry, title, text }: MeetingNotes): Promise<void> {
  const key = notesKey(projectId, meeting.id)
  const origin = written.get(key) ?? entry
  const latest = recordIn(await stored.diary.latest(projectId), origin?.id)
  if (origin && latest) {
    const notes = { text: joined(origin.text, latest.text, text) }
    written.set(key, await api.diary.update(projectId, latest.id, notes))
  } else if (text.trim()) {
    const added = await api.diary.add(projectId, {
      ...{ title, text, tags: ['supervision'], transcript_id: '', links: [] },
      supervision: { meeting_id: meeting.id, part: 'notes' },
    })
    written.set(key, added)
  }
  if (!meetingNotes.isWaiting(key)) written.delete(key)
}

/** Notes that waited long may have been changed in the diary meanwhile: nobody's words go. */
function joined(origin: string, latest: string, text: string): string {
  if (latest === origin || latest === text) return text
  return text.startsWith(origin) ? latest + text.slice(origin.length) : `${latest}\n\n${text}`
}
