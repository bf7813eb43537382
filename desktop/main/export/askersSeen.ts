import { getProjectDetail } from '../store/projectDetail'

/**
 * The names of whoever asks in an interview, as far as they ask in one that was checked, too. They were let stand there,
 * and nobody has to look for them in twenty others.
 */
export function askersSeen(projectId: string, transcriptId: string): string[] {
  const { transcripts } = getProjectDetail(projectId)
  const checked = transcripts.filter(({ pseudonymised }) => pseudonymised)
  const seen = new Set(checked.flatMap(({ askers }) => askers))
  const interview = transcripts.find(({ id }) => id === transcriptId)
  return interview?.askers.filter((name) => seen.has(name)) ?? []
}
