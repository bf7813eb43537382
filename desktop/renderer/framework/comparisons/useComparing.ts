import { useCallback, useLayoutEffect, useState } from 'react'
import { type Comparing, comparingDrafts, comparingKey } from './comparingDrafts'

const START: Comparing = { chosen: [], page: 0, differences: [] }

/** `savedId` names the saved comparison whose memo takes the differences, if one is shown. */
export function useComparing(projectId: string, savedId: string) {
  const key = comparingKey(projectId)
  const [comparing, setComparing] = useState(() => comparingDrafts.get(key)?.comparing ?? START)
  const change = useCallback(
    (patch: Partial<Comparing>) => setComparing((now) => ({ ...now, ...patch })),
    [],
  )
  const isWriting = comparing.differences.some(({ text }) => text.trim())
  useLayoutEffect(() => {
    if (isWriting) comparingDrafts.set(key, { comparing, savedId })
    else comparingDrafts.remove(key)
  }, [key, comparing, savedId, isWriting])
  return { ...comparing, change }
}
