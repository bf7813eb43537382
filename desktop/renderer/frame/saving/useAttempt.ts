import { useRef, useState } from 'react'
import { friendlyError } from '../errorWords'

/** Something that is stored when it is asked for, once at a time: whether it is on its way, and why it couldn't be. */
export function useAttempt() {
  const [isBusy, setBusy] = useState(false)
  const [error, setError] = useState('')
  /** Known at once, while a second press can come before the next render. */
  const running = useRef(false)

  async function attempt(work: () => Promise<void>): Promise<void> {
    if (running.current) return
    running.current = true
    setBusy(true)
    setError('')
    try {
      await work()
    } catch (failure) {
      setError(friendlyError(failure))
    }
    running.current = false
    setBusy(false)
  }
  return { isBusy, error, setError, attempt }
}
