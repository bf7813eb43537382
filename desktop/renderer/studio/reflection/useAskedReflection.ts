import { useSearchParams } from 'react-router'
import type { ReflectionContext } from './ReflectionContext'

const BEGINNING = 'reflection:'

/**
 * A waiting reflection that the address names by its key. It lies open, wherever it was begun: that place may not be
 * there any more. One that is kept under its interview needs no context: the studio opens with that.
 */
export function useAskedReflection() {
  const [address, setAddress] = useSearchParams()
  const key = address.get('reflection') ?? ''
  const context: ReflectionContext | undefined = key.startsWith(BEGINNING)
    ? {
        key: key.slice(BEGINNING.length),
        title: 'Reflecting on my analysis',
        transcript_id: '',
        links: [],
      }
    : undefined
  function leave() {
    if (!key) return
    const left = new URLSearchParams(address)
    left.delete('reflection')
    setAddress(left, { replace: true })
  }
  return { isAsked: key !== '', context, leave }
}
