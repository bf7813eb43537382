import type { ActionMenuItem } from '../frame/menus/ActionMenu'
import type { StudioDesk } from './StudioDesk'
import type { OpenMenu } from './StudioState'

/** What a menu opens under, as it stands in the window. */
export type MenuPlace = Pick<DOMRect, 'left' | 'bottom'>

export function openMenuAt(
  desk: StudioDesk,
  { left, bottom }: MenuPlace,
  label: string,
  items: readonly ActionMenuItem[],
  more?: Pick<OpenMenu, 'hasHeading' | 'control' | 'lights'>,
): void {
  if (items.length > 0)
    desk.set({ menu: { label, at: { x: left, y: bottom + 4 }, items, ...more } })
}

export const openMenuUnder = (
  desk: StudioDesk,
  control: Element,
  label: string,
  items: readonly ActionMenuItem[],
  more?: Pick<OpenMenu, 'hasHeading' | 'control' | 'lights'>,
): void => openMenuAt(desk, control.getBoundingClientRect(), label, items, more)
