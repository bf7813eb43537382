import { useEffect, useEffectEvent } from 'react'

/** For what is stored only once it is left: the window waits a little for that before it closes for good. */
export function useLastWrite(write: () => Promise<unknown> | undefined): void {
  const finish = useEffectEvent((event: Event) => {
    const { detail: writes } = event as CustomEvent<Promise<unknown>[]>
    const last = write()
    if (last) writes.push(last)
  })
  useEffect(() => {
    addEventListener('lastwrites', finish)
    return () => removeEventListener('lastwrites', finish)
  }, [])
}
