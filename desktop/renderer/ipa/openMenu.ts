import type { ActionMenuItem } from '../frame/menus/ActionMenu'
import type { StudioDesk } from './StudioDesk'

/** Opens a menu under a control. */
export function openMenuUnder(
  desk: StudioDesk,
  control: Element,
  label: string,
  items: readonly ActionMenuItem[],
): void {
  const { left, bottom } = control.getBoundingClientRect()
  desk.set({ menu: { label, at: { x: left, y: bottom + 4 }, items } })
}
