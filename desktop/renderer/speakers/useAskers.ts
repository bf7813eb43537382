import { useMemo } from 'react'
import { spokenWords } from '../../shared/speakers/spokenWords'
import { voiceRoles } from '../../shared/speakers/voiceRoles'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { useInterviewer } from '../audio/useInterviewer'
import { useKeptEqual } from '../frame/useKeptEqual'

/** The speaker labels of whoever asks the questions in an interview, as the player tells them too. */
export function useAskers(
  project: ProjectDetail,
  turns: readonly TranscriptSegment[],
): readonly string[] {
  const names = useInterviewer(project).names.join('\n')
  const askers = useMemo(() => {
    const roles = voiceRoles(spokenWords(turns), names.split('\n'))
    return [...roles.keys()].filter((label) => roles.get(label) === 'interviewer')
  }, [turns, names])
  return useKeptEqual(askers)
}
