import { useEffect, useRef, useState } from 'react'
import { useSearchParams } from 'react-router'
import { api } from '../frame/api'
import { undoesIdentification } from '../speakers/undoesIdentification'

/** Whether whoever leads here has just seen this interview's speakers identified, and that can be undone. */
export function useIdentifiedQuery(projectId: string, transcriptId: string): boolean {
  const [query, setQuery] = useSearchParams()
  const isSaid = useRef(query.get('identified') === '1')
  const [isNext, setNext] = useState(false)
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the screen is opened.
  useEffect(() => {
    if (!isSaid.current) return
    setQuery({}, { replace: true })
    api.history.next(projectId).then(
      (next) => setNext(undoesIdentification(next, transcriptId)),
      () => undefined,
    )
  }, [])
  return isNext
}
