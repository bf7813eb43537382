import { useEffect, useEffectEvent } from 'react'
import type { Stored } from '../study/StoredCopies'
import { useAnnotations, useCodes, useDiary, useIpaThemes, useThemes } from '../study/useStored'

/** Milliseconds after which a list that couldn't be read is tried again. */
const AGAIN_AFTER = 5000

/**
 * Why a part of the study can't be read: it is shown as empty, and is not. It is tried again until it can.
 * The screens of themes say themselves what they can't do without.
 */
export function useUnread(projectId: string, isOnThemes: boolean): string | undefined {
  const needed = [useAnnotations(projectId), useIpaThemes(projectId)]
  const lists = [...needed, useCodes(projectId), useThemes(projectId), useDiary(projectId)]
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
  const isSaidThere = (list: Stored<unknown>) =>
    isOnThemes && list.value === undefined && needed.some((one) => one === list)
  return failed.find((list) => !isSaidThere(list))?.error
}
