import { useState } from 'react'
import { friendlyError } from '../frame/errorWords'

/** What went wrong last on a screen. Counted, since the same thing can go wrong twice. */
export function useListError() {
  const [error, tell] = useState({ text: '', count: 0 })
  const setError = (text: string) => tell(({ count }) => ({ text, count: count + 1 }))
  return {
    error,
    setError,
    /** Waits for a change, and says why it could not be made. */
    change: (request: Promise<unknown>): Promise<void> =>
      request.then(
        () => undefined,
        (failure) => setError(friendlyError(failure)),
      ),
  }
}
