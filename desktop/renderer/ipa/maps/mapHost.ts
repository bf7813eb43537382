/*
 * Turns gestures on the theme map into moves, menus and buttons. Both exported functions look a
 * node up by its id among the items to learn what it stands for before they answer. A statement
 * linked to a personal theme on the map, or dropped there as drag data, ends in moveInto, so both
 * ways share its checks and its transfer. Menus and buttons hand over to the functions that start,
 * fill, rename or delete themes, or to the voices.
 */
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import type { MapLinking, MapMenus, MapNodeAction } from '../../map/MapHost'
import { recordIn } from '../../study/recordIn'
import {
  MAP_STATEMENT_MIME,
  readStatementDrag,
  statementDrag,
} from '../themes/linking/statementDrag'
import { addStatements } from './branches'
import type { MapItems } from './MapContent'
import { moveInto } from './moveOnMap'
import { isBlocked, isBuilding, type ThemeMap } from './ThemeMap'
import { deleteTheme, renameTheme, startPetOf, type Theme } from './themesOnMap'
import type { Voices } from './useVoices'

/** Statements go into a theme when they are dragged onto it, from the map or from the tray. */
export function linkingOn(map: ThemeMap, items: MapItems): MapLinking {
  const petAt = (id: string) => {
    const item = items.get(id)
    return item?.kind === 'pet' ? item : undefined
  }
  const statementAt = (id: string) => {
    const item = items.get(id)
    return item?.kind === 'statement' ? item : undefined
  }
  const projectId = map.desk.project.id
  return {
    // The theme must be of the same interview, and not the one that holds the statement already. A
    // statement in theme 1 of interview A can go to theme 2 of A, but neither to theme 1 nor to a
    // theme of interview B. Without a theme its id is undefined, which differs from that of any
    // theme.
    canLinkNodes(source, target) {
      const [from, to] = [statementAt(source.id), petAt(target.id)]
      if (!from || !to || isBuilding(map)) return false
      return from.of.id === to.of?.id && from.pet?.id !== to.pet.id
    },
    linkNodes(source, target) {
      const [from, to] = [statementAt(source.id), petAt(target.id)]
      if (!from || !to) return
      const { of, statement } = from
      // A drag of a single key is made up, so that moveInto gets the same shape as from a drop.
      const drag = statementDrag(projectId, of.id, of.statements, [statement.key])
      return moveInto(map, of, drag, to.pet)
    },
    elasticLinking: ({ id }) => statementAt(id)?.pet !== undefined,
    dropText(target, source) {
      const to = petAt(target.id)?.pet.name
      const from = source && statementAt(source.id)?.pet?.name
      if (!to) return ''
      return from ? `Move from “${from}” to “${to}”` : `Add to “${to}”`
    },
    // This gets no drag data, just the node, so the interview of the drag comes from the map's
    // state. The data is read on the drop.
    canDropOnNode({ id }) {
      const { drag } = map.get()
      const of = petAt(id)?.of
      return of !== undefined && drag?.transcript === of.id && !isBuilding(map)
    },
    dropOnNode({ id }, { data, ...origin }) {
      const { of, pet } = petAt(id) ?? {}
      const raw = data.get(MAP_STATEMENT_MIME) ?? ''
      const drag = of && readStatementDrag(raw, projectId, of.id, of.statements)
      // What the drop holds besides its data is the point where the transfer starts.
      return drag && pet && moveInto(map, of, drag, pet, { origin, isAdding: true })
    },
  }
}

export function menusOn(map: ThemeMap, items: MapItems, voices: Voices): MapMenus {
  // Read once for the canvas actions, while nodeAction and nodeMenu ask again at each call.
  const blocked = isBlocked(map)
  const themeAt = (id: string): Theme | undefined => {
    const item = items.get(id)
    return item?.kind === 'pet' || item?.kind === 'get' ? item : undefined
  }
  return {
    nodeAction: ({ id, label }) => actionOf(map, items, voices, id, label),
    nodeMenuLabel({ id, label }) {
      const theme = themeAt(id)
      return theme && `More for ${KINDS[theme.kind].toLowerCase()}: ${label}`
    },
    nodeMenu({ id, label }, at) {
      const theme = themeAt(id)
      if (!theme) return
      const items = themeMenu(map, theme)
      map.desk.set({ menu: { label: `${KINDS[theme.kind]}: ${label}`, at, items } })
    },
    canvasActions: casesIn(items).map((of) => ({
      id: of.id,
      label: map.caseId ? 'New personal theme…' : `New personal theme for ${of.participant}…`,
      detail: map.caseId && of.participant,
      disabled: blocked || !of.words,
      select: () => startPetOf(map, of),
    })),
  }
}

const KINDS = { pet: 'Personal theme', get: 'Group theme' }

const casesIn = (items: MapItems) =>
  [...items.values()].flatMap((item) => (item.kind === 'case' ? [item.of] : []))

/** The small button beside a node. */
function actionOf(
  map: ThemeMap,
  items: MapItems,
  voices: Voices,
  id: string,
  label: string,
): MapNodeAction | undefined {
  // A node that fits no case gets no button: on the map of one interview, its participant falls
  // through to undefined.
  const item = items.get(id)
  const blocked = isBlocked(map)
  if (item?.kind === 'pet') {
    return {
      label: `Add existing statements to ${item.pet.name}`,
      icon: 'plus',
      disabled: blocked || !item.of?.words,
      onClick: () => addStatements(map, item.pet),
    }
  }
  if (item?.kind === 'case' && !map.caseId) {
    return {
      label: `New personal theme for ${label}`,
      icon: 'plus',
      disabled: blocked,
      onClick: () => startPetOf(map, item.of),
    }
  }
  if (item?.kind !== 'statement') return undefined
  const { of, statement } = item
  // Playing needs both a recording and a record for the statement's segment.
  if (!of.audioId || !recordIn(of.words?.segments, statement.segment_id)) return undefined
  const isPlaying = voices.playingId === id
  return {
    label: `${isPlaying ? 'Pause' : 'Play'} source: ${statement.text}`,
    icon: isPlaying ? 'pause' : 'play',
    active: isPlaying,
    onClick: () => voices.toggle(id, of, statement),
  }
}

function themeMenu(map: ThemeMap, theme: Theme): ActionMenuItem[] {
  const disabled = isBlocked(map)
  const isPet = theme.kind === 'pet'
  const { name } = isPet ? theme.pet : theme.get
  // False for a group theme, so that the spread below adds no entry.
  const add = isPet && {
    ...{ id: 'add', label: 'Add existing statements', disabled },
    select: () => addStatements(map, theme.pet),
  }
  return [
    { id: 'rename', label: 'Rename…', disabled, select: () => void renameTheme(map, theme) },
    {
      ...{ id: 'details', label: 'Edit details' },
      // Details open by name, not by id, and stay available while the map is blocked.
      select: () => map.desk.openFromMap(theme.kind, name),
    },
    ...(add ? [add] : []),
    {
      id: 'delete',
      label: isPet ? 'Delete personal theme' : 'Delete group theme',
      detail: isPet ? 'Its statements stay, ready to regroup' : 'Its personal themes stay',
      destructive: true,
      disabled,
      select: () => void deleteTheme(map, theme),
    },
  ]
}
