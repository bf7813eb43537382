import { useEffect, useState } from 'react'

type Find = () => HTMLElement | null | undefined

/**
 * Gives the focus to a control that an action brings forth: once it stands on the screen, and can be used. Until
 * then it is looked for after every drawing of the part that asked.
 */
export function useFocusSoon(): (find: Find) => void {
  const [wanted, want] = useState<{ find: Find }>()
  useEffect(() => {
    const control = wanted?.find()
    if (!control || control.matches(':disabled')) return
    control.focus({ preventScroll: true })
    control.scrollIntoView({ block: 'nearest' })
    want(undefined)
  })
  return (find) => want({ find })
}
