import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { useDesk, useThemes } from '../themes/ThemeDesk'

/** The two themes that are looked at side by side, as long as both are in use. */
export function useComparedThemes(): [a: ReflexiveTheme, b: ReflexiveTheme] | undefined {
  const themes = useThemes()
  const pair = useDesk((state) => state.compared)
  const [a, b] = pair?.map((id) => themes.find((theme) => theme.id === id && !theme.archived)) ?? []
  return a && b && [a, b]
}
