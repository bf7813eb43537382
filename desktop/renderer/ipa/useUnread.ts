import { useEffect, useEffectEvent } from 'react'
import { useAnnotations, useCodes, useDiary, useIpaThemes, useThemes } from '../study/useStored'

/** Milliseconds after which a list that couldn't be read is tried again. */
const AGAIN_AFTER = 5000

/** Why a part of the study can't be read: it is shown as empty, and is not. It is tried again until it can. */
export function useUnread(projectId: string): string | undefined {
  const lists = [
    useAnnotations(projectId),
    useCodes(projectId),
    useThemes(projectId),
    useIpaThemes(projectId),
    useDiary(projectId),
  ]
  const failed = lists.filter(({ error }) => error !== undefined)
  const tryAgain = useEffectEvent(() => {
    for (const { reload } of failed) void reload()
  })
  const hasFailed = failed.length > 0
  useEffect(() => {
    if (!hasFailed) return
    const timer = setInterval(tryAgain, AGAIN_AFTER)
    return () => clearInterval(timer)
  }, [hasFailed])
  return failed[0]?.error
}
