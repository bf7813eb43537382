import { useEffect, useEffectEvent } from 'react'

/** What is being written now, each told when it is in the way. */
const writings = new Set<() => void>()

/** For what would take the place of a screen without leading to another address: whether it has to wait. */
export function isPageHeld(): boolean {
  for (const tell of writings) tell()
  return writings.size > 0
}

/** While something is written, nothing leads to another screen, and closing the window is asked about. */
export function useHeldPage(isWriting: boolean, onHeld: () => void): void {
  const held = useEffectEvent(onHeld)
  useEffect(() => {
    if (!isWriting) return
    const tell = () => held()
    const stay = (event: NavigateEvent) => {
      // The same screen writes down what it shows.
      if (event.navigationType === 'replace') return
      event.preventDefault()
      tell()
    }
    const ask = (event: BeforeUnloadEvent) => event.preventDefault()
    writings.add(tell)
    navigation.addEventListener('navigate', stay)
    addEventListener('beforeunload', ask)
    return () => {
      writings.delete(tell)
      navigation.removeEventListener('navigate', stay)
      removeEventListener('beforeunload', ask)
    }
  }, [isWriting])
}
