import { useEffect, useEffectEvent } from 'react'
import { takesTyping } from '../../frame/takesTyping'
import { somethingOpen } from '../../layout/somethingOpen'
import type { StudioDesk } from '../StudioDesk'

/** Escape lets go of the personal theme that is lit, once nothing else wants the key. */
export function useFamilyEscape(desk: StudioDesk): void {
  const press = useEffectEvent(({ key, defaultPrevented, target }: KeyboardEvent) => {
    if (key !== 'Escape' || defaultPrevented || takesTyping(target as Element)) return
    if (!somethingOpen()) desk.set({ family: '' })
  })
  useEffect(() => {
    addEventListener('keydown', press)
    return () => removeEventListener('keydown', press)
  }, [])
}
