import type { ExpectedLinks } from '../../../shared/ipa/caseArrangements'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { extractsOfPet } from '../../coding/extractsWith'
import { api } from '../../frame/api'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import { mapTransfer } from '../../map/mapTransfer'
import { stored } from '../../study/stored'
import { removeIpaTheme } from '../removeIpaTheme'
import { whileLinking } from '../themes/linking/changeLinks'
import { onBranch, openBranch, showOverview, unfolded, withoutTicks } from './branches'
import { getNodeId } from './groupGraph'
import { keyNow, type MapCase } from './MapContent'
import { isBlocked, type ThemeMap } from './ThemeMap'

// Themes are made, renamed and deleted on the map too.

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
  map.moves.calm()
  try {
    await changing(map, () => removeIpaTheme(map.desk, theme.kind, id))
    map.moves.begin()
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
