import { useEffect, useRef } from 'react'
import { type FailureFacts, failureFacts } from '../../bridge/messages'
import { messageDialog } from './dialogs/confirmDialog'
import { friendlyError } from './errorWords'

/** Why something was not done, as a sentence, with what else is known of it. */
export interface Refusal extends FailureFacts {
  failure: string
}

/**
 * For requests that can take minutes, in which the researcher may go elsewhere: nobody is called back from
 * there, but everybody hears what went wrong.
 */
export function useSlowRequest(onError: (refusal: Refusal) => void) {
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
    } catch (error) {
      const failure = friendlyError(error)
      if (here.current) onError({ failure, ...failureFacts(error) })
      else messageDialog(failed, failure)
    }
  }

  return { ask, isHere: () => here.current }
}
