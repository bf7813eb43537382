import { getProjectDetail } from '../store/projectDetail'

/**
 * The names of whoever asks in an interview, as far as they ask in one that was checked, too. They were let stand there,
 * and nobody has to look for them in twenty others.
 */
export function askersSeen(projectId: string): (transcriptId: string) => string[] {
  let known: ReadonlyMap<string, string[]> | undefined
  function read() {
    const { transcripts } = getProjectDetail(projectId)
    const checked = transcripts.filter(({ pseudonymised }) => pseudonymised)
    const seen = new Set(checked.flatMap(({ askers }) => askers))
    return new Map(
      transcripts.map(({ id, askers }) => [id, askers.filter((name) => seen.has(name))]),
    )
  }
  return (transcriptId) => {
    known ??= read()
    return known.get(transcriptId) ?? []
  }
}
