import { useEffect, useEffectEvent } from 'react'

/** Is told that it is in the way, and how to go on to what was asked for, should it end by itself. */
type Held = (goOn: () => void) => void

/** What is being written now. */
const writings = new Set<Held>()

/** For what would take the place of a screen without leading to another address: whether it has to wait. */
export function isPageHeld(goOn: () => void): boolean {
  for (const tell of writings) tell(goOn)
  return writings.size > 0
}

/** While something is written, nothing leads to another screen, and closing the window is asked about. */
export function useHeldPage(isWriting: boolean, onHeld: Held): void {
  const held = useEffectEvent(onHeld)
  useEffect(() => {
    if (!isWriting) return
    const tell: Held = (goOn) => held(goOn)
    const stay = (event: NavigateEvent) => {
      // The same screen writes down what it shows.
      if (event.navigationType === 'replace') return
      event.preventDefault()
      tell(() => location.assign(event.destination.url))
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
