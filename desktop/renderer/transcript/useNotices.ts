import { useState } from 'react'

/** What a screen says about the last thing that was tried: a sentence each, empty for none. */
export function useNotices() {
  const [error, setError] = useState('')
  const [done, setDone] = useState('')
  return { error, setError, done, setDone }
}

export type Notices = ReturnType<typeof useNotices>
