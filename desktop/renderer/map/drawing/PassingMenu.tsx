import { type ComponentProps, useEffect, useEffectEvent } from 'react'
import { ActionMenu } from '../../frame/menus/ActionMenu'

/** A menu over a map. It goes when another window takes over. */
export function PassingMenu(menu: ComponentProps<typeof ActionMenu>) {
  const leave = useEffectEvent(menu.close)
  useEffect(() => {
    addEventListener('blur', leave)
    return () => removeEventListener('blur', leave)
  }, [])
  return <ActionMenu {...menu} />
}
