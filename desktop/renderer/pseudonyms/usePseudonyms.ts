import { useRef, useState } from 'react'
import type { NewPseudonym } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { confirmLeft } from './confirmLeft'
import { saveCorrections } from './saveCorrections'

/** What the last apply came to, until something else is done. */
export interface Applied {
  interviewId: string
  changedLines: number
}

/** What can be done with a study's list of names. */
export function usePseudonyms(projectId: string, setError: (text: string) => void) {
  const [applied, setApplied] = useState<Applied>()
  const [applying, setApplying] = useState(false)
  const asked = useRef(false)

  /** Answers whether it was done. */
  async function change(request: () => Promise<Applied | undefined>): Promise<boolean> {
    setError('')
    try {
      setApplied(await request())
      return true
    } catch (failure) {
      setError(friendlyError(failure))
      return false
    }
  }

  async function apply(interviewId: string): Promise<void> {
    // Somebody who presses twice is asked once.
    if (asked.current) return
    asked.current = true
    await change(async () => {
      await saveCorrections(projectId, interviewId)
      // The one on the screen can be older than the list.
      const preview = await api.pseudonym.preview(projectId, interviewId)
      if (!preview.lacks_list && !(await confirmLeft(preview))) return undefined
      setApplying(true)
      const { changed_segments } = await api.pseudonym.apply(projectId, interviewId)
      return { interviewId, changedLines: changed_segments }
    })
    setApplying(false)
    asked.current = false
  }

  return {
    applied,
    applying,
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
