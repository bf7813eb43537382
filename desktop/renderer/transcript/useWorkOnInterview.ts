import { useEffect, useRef, useState } from 'react'
import type { HeldInterview } from '../../shared/study/projectRecords'
import { isWorking } from '../jobs/jobWords'
import type { TrackedJob } from '../jobs/trackedJobs'
import { useJobs } from '../jobs/useJobs'

/** The jobs that write an interview or label its speakers. What they leave is read as soon as they end. */
export function useWorkOnInterview(
  transcriptId: string,
  /** While a transcription holds the interview. */
  held: HeldInterview | undefined,
  reload: () => void,
) {
  const { jobs } = useJobs()
  const identification = jobs.findLast(
    (job) => job.kind === 'diarize' && job.transcriptId === transcriptId,
  )
  const transcription = jobs.find(({ id }) => id === held?.job_id)
  const isIdentifying = identification !== undefined && isWorking(identification.status)
  const wasIdentifying = useRef(false)
  const [isIdentified, setIdentified] = useState(false)
  const [ended, setEnded] = useState<TrackedJob>()

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each end.
  useEffect(() => {
    if (wasIdentifying.current && !isIdentifying) {
      setIdentified(identification?.status === 'succeeded')
      reload()
    }
    wasIdentifying.current = isIdentifying
  }, [isIdentifying])

  const end = transcription && !isWorking(transcription.status) ? transcription : undefined
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each end.
  useEffect(() => {
    if (!end) return
    setEnded({ ...end, label: held?.title || end.label })
    reload()
  }, [end?.id])

  return {
    identification: isIdentifying ? identification : undefined,
    transcription,
    /** The transcription that held the interview until it ended. */
    ended,
    isIdentified,
  }
}
