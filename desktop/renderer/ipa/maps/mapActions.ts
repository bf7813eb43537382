import type { ExpectedLinks, StatementMove } from '../../../shared/ipa/caseArrangements'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { extractsOfPet } from '../../coding/extractsWith'
import { api } from '../../frame/api'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import type { MapGraph, MapNode, MapPoint } from '../../map/MapGraph'
import { mapTransfer } from '../../map/mapTransfer'
import { stored } from '../../study/stored'
import { removeIpaTheme } from '../removeIpaTheme'
import { whileLinking } from '../themes/linking/changeLinks'
import { type MapStatementDrag, movesInto } from '../themes/linking/statementDrag'
import { getNodeId } from './groupGraph'
import { keyNow, type MapCase } from './MapContent'
import { isBlocked, type MapState, type ThemeMap } from './ThemeMap'
import { asksWhy, type WhyMoveRecord, whyMoveSilenced } from './whyMove'

// What is done on the maps of themes.

/** What the map shows of a node that is opened, whatever was chosen before. */
const onBranch = (id: string): Partial<MapState> => ({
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

const unfolded = (map: ThemeMap, id: string): Partial<MapState> => {
  const { collapsed, opened } = map.get()
  return {
    collapsed: collapsed.filter((one) => one !== id),
    opened: [...opened.filter((one) => one !== id), id],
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

const withoutTicks = (map: ThemeMap, of: MapCase, keys: readonly string[]) => {
  const { ticked } = map.get()
  return { ...ticked, [of.id]: ticked[of.id]?.filter((key) => !keys.includes(key)) }
}

interface Made {
  of: MapCase
  /** As they were asked for, and as they were made, in the same order. */
  wanted: readonly StatementMove[]
  moved: readonly StatementMove[]
}

/** The map stands still while statements move, and then shows all that became of it at once. */
async function whileMoving(
  map: ThemeMap,
  of: MapCase,
  wanted: readonly StatementMove[],
  move: () => Promise<readonly StatementMove[]>,
  landed: (made: Made) => Partial<MapState>,
): Promise<void> {
  if (isBlocked(map) || wanted.length === 0) return
  map.set({ isChanging: true })
  let then: Partial<MapState> = {}
  try {
    const moved = await move()
    if (moved.length > 0) {
      const made = { of, wanted, moved }
      then = { why: whyOf(map, made), ...landed(made) }
    }
  } finally {
    map.set({ ...then, isChanging: false })
  }
}

/** The question why, when the first of the moves has a reason worth asking for. */
function whyOf(map: ThemeMap, { of, wanted, moved }: Made): WhyMoveRecord | undefined {
  const [first] = moved
  const themes = of.pets.map(({ name }) => name)
  if (!first || whyMoveSilenced(map.desk.project.id) || !asksWhy(first, themes)) return undefined
  const statement = of.statements.find(({ key }) => key === wanted[0]?.key)?.text ?? ''
  return { transcriptId: of.id, statement, from: first.from, to: first.to }
}

function transferOf(map: ThemeMap, { of, wanted, moved }: Made, target: string, origin?: MapPoint) {
  const id = (key: string) => map.ids.statement(of.id, key)
  // A statement that only its turn kept has another key from now on.
  const renamed = moved.flatMap(({ key }, index) => {
    const before = wanted[index]?.key ?? key
    return before === key ? [] : [[id(key), id(before)] as const]
  })
  const before = renamed.length > 0 ? Object.fromEntries(renamed) : undefined
  const nodes = moved.map(({ key }) => id(key))
  return mapTransfer(nodes, target, origin, before)
}

interface Into {
  /** Where it was dropped, in window pixels. */
  origin?: MapPoint
  /** More may follow from the tray. */
  isAdding?: boolean
}

/** Moves statements that were dragged or added into a theme, and opens that. */
export function moveInto(
  map: ThemeMap,
  of: MapCase,
  drag: MapStatementDrag,
  pet: PersonalTheme,
  { origin, isAdding = false }: Into = {},
): Promise<void> {
  const wanted = movesInto(drag, pet)
  const target = map.ids.pet(pet.id)
  const keys = drag.statements.map(({ key }) => key)
  return whileMoving(
    map,
    of,
    wanted,
    () => map.moves.move(of.id, wanted),
    (made) => ({
      transfer: transferOf(map, made, target, origin),
      ticked: withoutTicks(map, of, keys),
      ...unfolded(map, target),
      ...onBranch(target),
      isAdding,
    }),
  )
}

/** Moves the statement in the panel, which stays there, and opens where it went. */
export function moveChosen(
  map: ThemeMap,
  of: MapCase,
  wanted: readonly StatementMove[],
  move: () => Promise<readonly StatementMove[]>,
): Promise<void> {
  return whileMoving(map, of, wanted, move, (made) => {
    // What was told before it isn't the last move any more.
    map.moves.begin()
    const { key = '', to = '' } = made.moved[0] ?? {}
    const pet = of.pets.find(({ name }) => name === to)
    const target = pet ? map.ids.pet(pet.id) : map.ids.loose(of.id)
    const ticked = [...(map.get().ticked[of.id] ?? []), key]
    return {
      transfer: transferOf(map, made, target),
      ...unfolded(map, target),
      ...onBranch(target),
      selected: map.ids.statement(of.id, key),
      // Beside its participant, only a ticked statement shows.
      ...(!pet && !map.caseId && { ticked: { ...map.get().ticked, [of.id]: ticked } }),
    }
  })
}

/** Asks for the name of a new theme, and the statements that it begins with. */
export function startPet(map: ThemeMap, of: MapCase, keys: readonly string[] = []): void {
  const links = Object.fromEntries(
    of.statements.filter(({ key }) => keys.includes(key)).map(({ key, pet }) => [key, pet]),
  )
  map.set({ building: { caseId: of.id, links } })
}

/** Asks for the name of a new theme while the map shows whose it will be. */
export function startPetOf(map: ThemeMap, of: MapCase): void {
  if (map.caseId) showOverview(map)
  else openBranch(map, map.ids.loose(of.id))
  startPet(map, of)
}

/** A theme was made: its statements fly into it. */
export function showNewPet(
  map: ThemeMap,
  of: MapCase,
  { id, name }: PersonalTheme,
  links: ExpectedLinks,
): void {
  const { project } = map.desk
  const passages = extractsOfPet(stored.annotations.get([project.id]).value ?? [], name)
  const target = map.ids.pet(id)
  const nodes = of.statements
    .filter(({ key }) => key in links)
    .map((statement) => ({
      before: map.ids.statement(of.id, statement.key),
      now: map.ids.statement(of.id, keyNow(statement, passages)),
    }))
  const { selected, building } = map.get()
  map.moves.begin()
  const previous = Object.fromEntries(nodes.map(({ before, now }) => [now, before]))
  const ids = nodes.map(({ now }) => now)
  map.set({
    building: undefined,
    transfer: ids.length > 0 ? mapTransfer(ids, target, undefined, previous, true) : undefined,
    ticked: withoutTicks(map, of, Object.keys(links)),
    ...unfolded(map, target),
    ...onBranch(target),
    ...(building?.isForOne
      ? { selected: nodes.find(({ before }) => before === selected)?.now ?? selected }
      : { isAdding: true }),
  })
}

export type Theme = { kind: 'pet'; pet: PersonalTheme } | { kind: 'get'; get: GroupTheme }

const recordOf = (theme: Theme) => (theme.kind === 'pet' ? theme.pet : theme.get)

/** A name that is refused is asked for again. */
export function renameTheme(map: ThemeMap, theme: Theme): Promise<void> {
  const { id, name } = recordOf(theme)
  const question = theme.kind === 'pet' ? 'Personal theme name:' : 'Group theme name:'
  const update: (projectId: string, id: string, patch: { name: string }) => Promise<unknown> =
    theme.kind === 'pet' ? api.ipa.updatePet : api.ipa.updateGet
  return askAndStore(question, name, async (typed) => {
    const next = typed.trim()
    if (!next || next === name) return
    await changing(map, () =>
      map.desk.inTurn(() => update(map.desk.project.id, id, { name: next })),
    )
  })
}

/** Its statements, or the personal themes of a group, stay. */
export async function deleteTheme(map: ThemeMap, theme: Theme): Promise<void> {
  if (isBlocked(map)) return
  const { id } = recordOf(theme)
  const node = theme.kind === 'pet' ? map.ids.pet(id) : getNodeId(id)
  map.moves.begin()
  try {
    await changing(map, () => removeIpaTheme(map.desk, theme.kind, id))
    const { branch, selected } = map.get()
    if (branch === node || selected === node) showOverview(map)
  } catch (failure) {
    map.moves.fail(failure)
  }
}

/** Statements know their themes by name: the map waits until both are read again. */
async function changing(map: ThemeMap, change: () => Promise<unknown>): Promise<void> {
  map.set({ isChanging: true })
  try {
    await whileLinking(map.desk, change)
  } finally {
    map.set({ isChanging: false })
  }
}
