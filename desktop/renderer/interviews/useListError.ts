import { useState } from 'react'
import { failureFacts, type WayToMend } from '../../bridge/messages'
import { friendlyError } from '../frame/errorWords'

interface ListError {
  text: string
  ways?: readonly WayToMend[] | undefined
  count: number
}

/** What went wrong last on a screen. Counted, since the same thing can go wrong twice. */
export function useListError() {
  const [error, tell] = useState<ListError>({ text: '', count: 0 })
  const setError = (text: string, ways?: readonly WayToMend[]) =>
    tell(({ count }) => ({ text, ways, count: count + 1 }))
  return {
    error,
    setError,
    /** Waits for a change, and says why it could not be made: until the next one. */
    change(request: Promise<unknown>): Promise<void> {
      tell((now) => (now.text ? { text: '', count: now.count } : now))
      return request.then(
        () => undefined,
        (failure) => setError(friendlyError(failure), failureFacts(failure).ways),
      )
    },
  }
}
