import { useEffect, useEffectEvent } from 'react'
import { finishBeforeClosing } from './lastWrites'

/** For what is stored only once it is left: the window waits a little for that before it closes for good. */
export function useLastWrite(write: () => unknown): void {
  const finish = useEffectEvent(() => {
    void finishBeforeClosing(Promise.resolve(write()))
  })
  useEffect(() => {
    addEventListener('lastwrites', finish)
    return () => removeEventListener('lastwrites', finish)
  }, [])
}
