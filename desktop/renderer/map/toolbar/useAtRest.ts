import { useEffect, useState } from 'react'

/** Milliseconds that a slider rests before its value is kept. */
const REST = 250

/** Answers a way to have something done once nothing newer has come for a moment, or the screen goes. */
export function useAtRest(): (work: () => void) => void {
  const [rest] = useState(() => new Rest())
  useEffect(() => {
    addEventListener('pagehide', rest.now)
    return () => {
      removeEventListener('pagehide', rest.now)
      rest.now()
    }
  }, [rest])
  return rest.later
}

class Rest {
  private timer = 0
  private work: (() => void) | undefined

  readonly later = (work: () => void): void => {
    clearTimeout(this.timer)
    this.work = work
    this.timer = window.setTimeout(this.now, REST)
  }

  readonly now = (): void => {
    clearTimeout(this.timer)
    const { work } = this
    this.work = undefined
    work?.()
  }
}
