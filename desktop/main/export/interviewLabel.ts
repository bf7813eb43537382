import { getTranscriptMeta, listTranscripts } from '../store/interviews'

/** What exports call an interview: its title, or its number where no name may show. */
export function interviewLabel(
  projectId: string,
  transcriptId: string,
  pseudonymised: boolean,
): string {
  if (!pseudonymised) return (getTranscriptMeta(transcriptId)?.title || 'Interview').trim()
  const place = listTranscripts(projectId).findIndex(({ id }) => id === transcriptId)
  return `Interview ${Math.max(place, 0) + 1}`
}
