import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { noteKey, noteSaves } from './noteSaves'
import type { OpenedNote } from './useOpenNote'

/** The text as it is being written. Another program may write the same file while this window is out of sight. */
export function useNoteText(
  projectId: string,
  { path, text: opened }: Pick<OpenedNote, 'path' | 'text'>,
) {
  const key = noteKey(projectId, path)
  const [text, setText] = useState(opened)
  const [readError, setReadError] = useState('')
  const edits = useRef(0)

  function edit(next: string) {
    edits.current++
    setReadError('')
    setText(next)
    noteSaves.queue(key, { projectId, path, text: next })
  }

  const readAgain = useEffectEvent(async () => {
    const asked = edits.current
    const isOurs = () => edits.current !== asked || noteSaves.peek(key) !== undefined
    if (isOurs()) return
    try {
      const { content } = await api.analysis.read(projectId, path)
      if (isOurs()) return
      setText(content)
      setReadError('')
    } catch (failure) {
      setReadError(friendlyError(failure))
    }
  })
  useEffect(() => {
    const read = () => void readAgain()
    addEventListener('focus', read)
    return () => removeEventListener('focus', read)
  }, [])
  useEffect(() => () => void noteSaves.flush(key), [key])

  return { text, edit, readError }
}

/** How far the words of a note are on their way to its file. */
export function useNoteSaving(key: string) {
  const words = useSyncExternalStore(noteSaves.subscribe, () => {
    if (noteSaves.getState(key) === 'saved') return 'Saved'
    return noteSaves.isWaiting(key) ? 'Unsaved…' : 'Saving…'
  })
  const error = useSyncExternalStore(noteSaves.subscribe, () => noteSaves.getError(key))
  return {
    words,
    failure: error ? friendlyError(error) : '',
    retry: () => void noteSaves.flush(key),
  }
}
