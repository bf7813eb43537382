import { useEffect, useState } from 'react'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { useProjectChanges } from '../frame/projectChanges'

/** A project with its interviews, read again after each change and whenever its running jobs are others. */
export function useInterviews(projectId: string, runningJobs: string) {
  const [project, setProject] = useState<ProjectDetailForScreens>()
  const [passages, setPassages] = useState<Record<string, number>>({})
  const [error, tell] = useState({ text: '', count: 0 })
  const setError = (text: string) => tell(({ count }) => ({ text, count: count + 1 }))

  function load() {
    api.project.get(projectId).then(setProject, (failure) => setError(friendlyError(failure)))
    // Without an answer the counts that are shown stay.
    api.annotations.countsByTranscript(projectId).then(setPassages, () => undefined)
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: a job that starts or ends changes the lists.
  useEffect(load, [projectId, runningJobs])
  useProjectChanges(load)

  /** Shows what came of a request. */
  async function change(request: Promise<unknown>): Promise<void> {
    try {
      await request
      load()
    } catch (failure) {
      setError(friendlyError(failure))
    }
  }

  return {
    project,
    /** How many passages of each interview are saved; those without any are left out. */
    passages,
    /** Counted, since the same thing can go wrong twice. */
    error,
    setError,
    load,
    change,
  }
}
