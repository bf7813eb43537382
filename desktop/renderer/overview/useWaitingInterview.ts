import { useState } from 'react'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import type { TrackedJob } from '../jobs/trackedJobs'

/** The interview that is being transcribed, or the last one that was while this screen was open. */
export function useWaitingInterview(
  { transcribing }: Pick<ProjectDetailForScreens, 'transcribing'>,
  job: TrackedJob | undefined,
) {
  const [last, remember] = useState<{ interviewId: string; interviewName: string }>()
  const held = transcribing.find(({ job_id }) => job_id === job?.id)
  if (held && held.id !== last?.interviewId) {
    const interviewName = held.title || job?.label || 'this interview'
    remember({ interviewId: held.id, interviewName })
  }
  return last && { ...last, isWaiting: held?.id === last.interviewId }
}
