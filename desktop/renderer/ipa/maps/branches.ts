import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import type { MapGraph, MapNode } from '../../map/MapGraph'
import type { MapCase } from './MapContent'
import { isBlocked, type MapState, type ThemeMap } from './ThemeMap'

// What a map of themes shows: one of its branches, or all of them.

/** What the map shows of a node that is opened, whatever was chosen before. */
export const onBranch = (id: string): Partial<MapState> => ({
  branch: id,
  selected: id,
  revealed: '',
  isAdding: false,
})

export const openBranch = (map: ThemeMap, id: string): void => map.set(onBranch(id))

/** Shows all themes. */
export function showOverview(map: ThemeMap): void {
  map.set({ ...onBranch(''), ...(map.caseId && { collapsed: [], opened: [] }) })
}

export const unfolded = (map: ThemeMap, ...ids: readonly string[]): Partial<MapState> => {
  const { collapsed, opened } = map.get()
  return {
    collapsed: collapsed.filter((one) => !ids.includes(one)),
    opened: [...opened.filter((one) => !ids.includes(one)), ...ids],
  }
}

const folded = (map: ThemeMap, id: string): Partial<MapState> => {
  const { collapsed, opened } = map.get()
  return {
    collapsed: [...collapsed.filter((one) => one !== id), id],
    opened: opened.filter((one) => one !== id),
  }
}

/** A statement is read in the panel; a theme opens, or folds when its statements show. */
export function choose(map: ThemeMap, graph: MapGraph, { id, kind }: MapNode): void {
  if (isBlocked(map)) return
  if (kind === 'es') {
    map.set({ selected: id, isAdding: false })
    return
  }
  const folds = kind === 'pet' || kind === 'loose'
  const isOpen = folds && graph.nodes.some(({ parent, kind }) => parent === id && kind === 'es')
  map.set({ ...(isOpen ? folded(map, id) : unfolded(map, id)), ...onBranch(id) })
}

/** Opens a theme beside the statements that it could take up. */
export function addStatements(map: ThemeMap, { id }: Pick<PersonalTheme, 'id'>): void {
  const theme = map.ids.pet(id)
  map.set({ ...unfolded(map, theme), ...onBranch(theme), isAdding: true })
}

/** Keeps what was ticked in the tray of an interview, and shows the last of it on the map. */
export function tick(map: ThemeMap, of: MapCase, keys: readonly string[], last?: string): void {
  map.set({
    ticked: { ...map.get().ticked, [of.id]: keys },
    revealed: last === undefined ? '' : map.ids.statement(of.id, last),
  })
}

export const withoutTicks = (map: ThemeMap, of: MapCase, keys: readonly string[]) => {
  const { ticked } = map.get()
  return { ...ticked, [of.id]: ticked[of.id]?.filter((key) => !keys.includes(key)) }
}
