import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../frame/api'
import { createSaveQueue } from '../../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../../frame/saving/unsavedWork'
import { stored } from '../../study/stored'

interface MeetingNotes {
  projectId: string
  meeting: SupervisionMeeting
  /** The entry they are written in, if there was one as they were typed. */
  entryId: string | undefined
  /** For a new entry. */
  title: string
  text: string
}

/** The notes of every meeting, as they are being written. */
export const meetingNotes = joinUnsavedWork(createSaveQueue(save, 700))

export const notesKey = (projectId: string, meetingId: string): string =>
  `${projectId}:${meetingId}`

/** By key, the entries that were just begun: what was typed meanwhile belongs to them. */
const begun = new Map<string, string>()

async function save({ projectId, meeting, entryId, title, text }: MeetingNotes): Promise<void> {
  const key = notesKey(projectId, meeting.id)
  const id = entryId ?? begun.get(key)
  const entries = await stored.diary.latest(projectId)
  if (entries.some((entry) => entry.id === id)) {
    await api.diary.update(projectId, id as string, { text })
  } else if (text.trim()) {
    const entry = await api.diary.add(projectId, {
      ...{ title, text, tags: ['supervision'], transcript_id: '', links: [] },
      supervision: { meeting_id: meeting.id, part: 'notes' },
    })
    begun.set(key, entry.id)
  }
  if (!meetingNotes.isWaiting(key)) begun.delete(key)
}
