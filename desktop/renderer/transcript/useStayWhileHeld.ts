import { useEffect, useRef } from 'react'
import { useHeldPage } from '../frame/useHeldPage'

/** Leads to another screen once the stored interview has been changed, and what was typed meanwhile is written. */
export function useStayWhileHeld(isHeld: boolean): void {
  const leave = useRef<() => void>(undefined)
  useHeldPage(isHeld, (goOn) => {
    leave.current = goOn
  })
  useEffect(() => {
    if (isHeld) return
    leave.current?.()
    leave.current = undefined
  }, [isHeld])
}
