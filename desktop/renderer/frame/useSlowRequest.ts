import { useEffect, useRef } from 'react'
import { messageDialog } from './dialogs/confirmDialog'
import { friendlyError } from './errorWords'

/**
 * For requests that can take minutes, in which the researcher may go elsewhere: nobody is called back from
 * there, but everybody hears what went wrong.
 */
export function useSlowRequest(onError: (sentence: string, failure: unknown) => void) {
  const here = useRef(false)
  useEffect(() => {
    here.current = true
    return () => {
      here.current = false
    }
  }, [])

  /** The reply, or nothing when it failed. The title is for those who no longer see where they asked. */
  async function ask<Reply>(request: Promise<Reply>, failed: string): Promise<Reply | undefined> {
    try {
      return await request
    } catch (failure) {
      if (here.current) onError(friendlyError(failure), failure)
      else messageDialog(failed, friendlyError(failure))
    }
  }

  return { ask, isHere: () => here.current }
}
