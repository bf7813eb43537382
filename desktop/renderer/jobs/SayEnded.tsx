import { useState } from 'react'
import text from '../frame/controls/text.module.css'
import { endedTitle, isWorking } from './jobWords'
import type { TrackedJob } from './trackedJobs'

/** Says aloud that a job has just ended, wherever one is by then. */
export function SayEnded({ jobs }: { jobs: readonly TrackedJob[] }) {
  const [working, setWorking] = useState<readonly string[]>([])
  const [ended, setEnded] = useState<TrackedJob>()
  const stillWorking = jobs.filter(({ status }) => isWorking(status)).map(({ id }) => id)
  if (stillWorking.join() !== working.join()) {
    setWorking(stillWorking)
    setEnded(jobs.find(({ id, status }) => working.includes(id) && !isWorking(status)))
  }
  // Once its row was dismissed, nobody comes upon it here either.
  const isListed = jobs.some(({ id }) => id === ended?.id)
  const words = ended && isListed && endedTitle(ended).filter(Boolean).join(' · ')
  return (
    <p
      role="status"
      aria-live={ended?.status === 'failed' ? 'assertive' : 'polite'}
      className={text.forSpeech}
    >
      {words}
    </p>
  )
}
