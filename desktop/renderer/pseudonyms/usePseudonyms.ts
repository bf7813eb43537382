import { useEffect, useState } from 'react'
import type {
  NewPseudonym,
  ProjectDetailForScreens,
  PseudonymEntry,
} from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { saveCorrections } from './saveCorrections'

export interface NamedStudy {
  project: ProjectDetailForScreens
  names: PseudonymEntry[]
}

/** What the last apply came to, until something else is done. */
export interface Applied {
  interviewId: string
  changedLines: number
}

/** A study's interviews and its list of names, read again together after every change. */
export function usePseudonyms(projectId: string) {
  const [study, setStudy] = useState<NamedStudy>()
  const [applied, setApplied] = useState<Applied>()
  const [applying, setApplying] = useState(false)
  const [error, tell] = useState({ text: '', count: 0 })
  const setError = (text: string) => tell(({ count }) => ({ text, count: count + 1 }))

  async function load(): Promise<void> {
    try {
      const [project, names] = await Promise.all([
        api.project.get(projectId),
        api.pseudonym.list(projectId),
      ])
      setStudy({ project, names })
    } catch (failure) {
      setError(friendlyError(failure))
    }
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: another study makes the screen anew.
  useEffect(() => void load(), [])

  /** Answers whether it was done. */
  async function change(request: () => Promise<Applied | undefined>): Promise<boolean> {
    setError('')
    try {
      setApplied(await request())
    } catch (failure) {
      setError(friendlyError(failure))
      return false
    }
    await load()
    return true
  }

  async function apply(interviewId: string): Promise<void> {
    setApplying(true)
    await change(async () => {
      await saveCorrections(projectId, interviewId)
      const { changed_segments } = await api.pseudonym.apply(projectId, interviewId)
      return { interviewId, changedLines: changed_segments }
    })
    setApplying(false)
  }

  return {
    study,
    applied,
    applying,
    /** Counted, since the same thing can go wrong twice. */
    error,
    setError,
    apply,
    forgetApplied: () => setApplied(undefined),
    add: (name: NewPseudonym) =>
      change(async () => {
        await api.pseudonym.add(projectId, name)
        return undefined
      }),
    remove: (entryId: string) =>
      change(async () => {
        await api.pseudonym.remove(entryId)
        return undefined
      }),
    setLabel: (label: string) =>
      change(async () => {
        await api.project.setParticipantPseudonym(projectId, label)
        return applied
      }),
  }
}
