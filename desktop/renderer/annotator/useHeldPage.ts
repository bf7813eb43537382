import { useEffect, useEffectEvent } from 'react'

/** While something is written, nothing leads to another screen, and closing the window is asked about. */
export function useHeldPage(isWriting: boolean, onHeld: () => void): void {
  const held = useEffectEvent(onHeld)
  useEffect(() => {
    if (!isWriting) return
    const stay = (event: NavigateEvent) => {
      // The same screen writes down what it shows.
      if (event.navigationType === 'replace') return
      event.preventDefault()
      held()
    }
    const ask = (event: BeforeUnloadEvent) => event.preventDefault()
    navigation.addEventListener('navigate', stay)
    addEventListener('beforeunload', ask)
    return () => {
      navigation.removeEventListener('navigate', stay)
      removeEventListener('beforeunload', ask)
    }
  }, [isWriting])
}
