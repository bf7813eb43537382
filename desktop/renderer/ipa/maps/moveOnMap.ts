import type { StatementMove } from '../../../shared/ipa/caseArrangements'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import type { MapPoint } from '../../map/MapGraph'
import { mapTransfer } from '../../map/mapTransfer'
import { type MapStatementDrag, movesInto } from '../themes/linking/statementDrag'
import { onBranch, unfolded, withoutTicks } from './branches'
import type { MapCase } from './MapContent'
import { isBlocked, type MapState, type ThemeMap } from './ThemeMap'
import { asksWhy, type WhyMoveRecord, whyMoveSilenced } from './whyMove'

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

const themesLeft = (map: ThemeMap, { of, moved }: Made): string[] =>
  of.pets
    .filter(({ name }) => moved.some(({ from }) => from === name))
    .map(({ id }) => map.ids.pet(id))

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
      // Others may follow from where it was.
      ...unfolded(map, ...themesLeft(map, made), target),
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
