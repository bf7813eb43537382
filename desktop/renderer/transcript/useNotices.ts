import { useCallback, useState } from 'react'

/** What was done last, and how to take it back if that is offered. */
interface Done {
  words: string
  undo?: (() => void) | undefined
}

/** What a screen says about the last thing that was tried: a sentence each, empty for none. */
export function useNotices() {
  const [error, setError] = useState('')
  const [done, say] = useState<Done>({ words: '' })
  const setDone = useCallback((words: string, undo?: () => void) => say({ words, undo }), [])
  return { error, setError, done, setDone }
}

export type Notices = ReturnType<typeof useNotices>
