import type { ProjectDetail } from '../../shared/study/projectRecords'

/** What a button that opens an extract's source says. */
export function sourceAction(
  project: Pick<ProjectDetail, 'transcripts'>,
  transcriptId: string,
): string {
  const interview = project.transcripts.find(({ id }) => id === transcriptId)
  return interview?.audio_file_id ? 'Read and play source' : 'Show in transcript'
}
