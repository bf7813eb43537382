import { type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { read, safeWrite } from '../frame/pageStorage'

const COLLAPSED_KEY = 'kw-nav-collapsed'

/** Whether the navigation is folded to a rail of icons; kept for the next start. */
export function useCollapsed(
  navigation: RefObject<HTMLElement | null>,
): [collapsed: boolean, toggle: () => void] {
  const [collapsed, setCollapsed] = useState(() => read(COLLAPSED_KEY) === '1')
  const hadFocus = useRef(false)

  function toggle() {
    hadFocus.current = navigation.current?.contains(document.activeElement) === true
    safeWrite(COLLAPSED_KEY, collapsed ? '0' : '1')
    setCollapsed(!collapsed)
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: the part that had the focus has gone.
  useLayoutEffect(() => {
    if (hadFocus.current) {
      navigation.current?.querySelector<HTMLElement>('[data-folds-navigation]')?.focus()
    }
    hadFocus.current = false
  }, [collapsed])
  return [collapsed, toggle]
}
