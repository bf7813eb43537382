/*
 * Checks that menus look for parents among all themes of the state, not only among those on the
 * map. Work is part of Rest, which is archived and itself part of Home.
 */
import { expect, test } from 'vitest'
import { makeReflexiveState, makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import type { MapNode } from '../../map/MapGraph'
import type { ThemeDesk } from '../themes/ThemeDesk'
import { joinItems, type MenuParts, themeItems } from './menusOnMap'

test('an archived theme that stands between two others counts as one of them', () => {
  const [home, rest, work] = [
    makeReflexiveTheme({ id: 'home', name: 'Home' }),
    makeReflexiveTheme({ id: 'rest', name: 'Rest', parentId: 'home', archived: true }),
    makeReflexiveTheme({ id: 'work', name: 'Work', parentId: 'rest' }),
  ]
  const controller = { get: () => makeReflexiveState({ themes: [home, rest, work] }) }
  const parts: MenuParts = {
    desk: { road: { controller } } as unknown as ThemeDesk,
    content: {
      themes: [home, work],
      codes: [],
      holders: new Map(),
      level: 'themes',
      open: new Set(),
    },
  }
  const node = (id: string) => ({ id, label: id }) as MapNode
  const join = joinItems(parts, node('home'), node('work'))
  // Home already stands above Work by way of Rest, so making it part of Work would close a ring.
  expect(join.find(({ label }) => label.startsWith('Make it part of'))?.disabled).toBe(true)
  expect(themeItems(parts, work).map(({ label }) => label)).toContain('Stand apart from “Rest”')
})
