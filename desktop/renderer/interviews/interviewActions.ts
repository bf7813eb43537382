import type { AudioFileRow, TranscriptMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { confirmDialog } from '../frame/dialogs/confirmDialog'
import { askAndStore } from '../frame/dialogs/textPrompt'
import { forgetKeysOf } from '../frame/pageStorage'
import { removeDraftsOf } from '../frame/saving/Drafts'
import { dropInterview } from '../frame/saving/unsavedWork'

/** Waits for a change, and says why it could not be made. */
type Change = (request: Promise<unknown>) => Promise<void>

/** What can be done to the interviews and recordings of a list, asked about where something would be lost. */
export const interviewActions = (
  change: Change,
  stopPlaying: (recordingId: string) => void,
  forgetJobs: (transcriptId: string) => void,
) => ({
  rename: ({ id, title }: TranscriptMeta) =>
    askAndStore('Interview name:', title ?? '', (typed) => api.transcript.rename(id, typed)),

  setColor: ({ id }: TranscriptMeta, color: string) =>
    change(api.transcript.setColor(id, color || null)),

  removeInterview: (interview: TranscriptMeta) => change(removeInterview(interview, forgetJobs)),

  async removeRecording({ id, original_filename }: AudioFileRow) {
    const confirmed = await confirmDialog({
      title: `Delete the audio file “${original_filename}” from this Mac?`,
      body: 'Its transcripts are kept, but their player will have nothing to play.',
      confirmLabel: 'Delete audio',
      danger: true,
    })
    if (!confirmed) return
    stopPlaying(id)
    await change(api.audio.remove(id))
  },
})

export type InterviewActions = ReturnType<typeof interviewActions>

/** Asks only where it can be done: what is refused needs no decision. */
async function removeInterview(
  { id, project_id }: TranscriptMeta,
  forgetJobs: (transcriptId: string) => void,
): Promise<void> {
  const { accounts = [] } = await api.transcript.checkRemoval(project_id, id)
  const confirmed = await confirmDialog({
    title: 'Delete this transcript?',
    body: `Its edits, notes and pseudonymised text go with it${withAccounts(accounts)}, and it cannot be brought back. What stays: the recording, the list of pseudonyms, notes elsewhere that quote or name it, and earlier exports, backups and copies of the project. Undo loses its titles and names, but still has what you wrote about these people in other words.`,
    confirmLabel: 'Delete transcript',
    danger: true,
  })
  if (!confirmed) return
  await api.transcript.remove(project_id, id)
  dropInterview(project_id, id)
  removeDraftsOf(`${project_id}:${id}`)
  forgetKeysOf(id)
  forgetJobs(id)
}

function withAccounts(names: readonly string[]): string {
  if (names.length === 0) return ''
  const quoted = names.map((name) => `“${name}”`).join(', ')
  return names.length === 1
    ? `, as does the archived account ${quoted}`
    : `, as do the archived accounts ${quoted}`
}
