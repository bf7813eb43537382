import type { ExpectedLinks } from '../../../../shared/ipa/caseArrangements'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { focusedNow } from '../../../frame/dialogs/returnFocus'
import type { ActionMenuItem } from '../../../frame/menus/ActionMenu'
import { recordIn } from '../../../study/recordIn'
import { removeIpaTheme } from '../../removeIpaTheme'
import { whileLinking } from '../linking/changeLinks'
import { inOrder, reordered } from './petOrder'
import { isLoose, type ThemeBoard } from './ThemeBoard'

// What is done on the board of personal themes.

const GONE =
  'A selected statement is no longer available. Review the current statements before moving.'
const PET_GONE = 'That personal theme is no longer available. Choose another destination.'

/** The themes that statements are in, as they were seen when they were ticked or dragged, or else now. */
export function seenLinks(
  { work }: ThemeBoard,
  keys: readonly string[],
  seen: ExpectedLinks = {},
): ExpectedLinks {
  const petOf = new Map(work.statements.map(({ key, pet }) => [key, pet]))
  return Object.fromEntries(keys.map((key) => [key, seen[key] ?? petOf.get(key) ?? '']))
}

/** Moves statements into a theme, by its name, or out of theirs. They are shown there at once. */
export async function moveTo(board: ThemeBoard, links: ExpectedLinks, to: string): Promise<void> {
  const { moves, work } = board
  const known = new Set(work.statements.map(({ key }) => key))
  if (Object.keys(links).some((key) => !known.has(key))) return moves.fail(new Error(GONE))
  const wanted = Object.entries(links).flatMap(([key, from]) =>
    from === to ? [] : [{ key, from, to }],
  )
  if (wanted.length === 0) return
  const keys = wanted.map(({ key }) => key)
  const { ticked, going } = board.get()
  board.set({ going: { ...going, ...Object.fromEntries(keys.map((key) => [key, to])) } })
  settle(board, to)
  const moved = await moves.move(work.open.meta.id, wanted)
  const now = board.get()
  board.set({
    going: withoutArrived(now.going, keys, to),
    // What could not be moved can be tried again.
    ...(moved.length === 0 && { ticked: { ...ticked, ...now.ticked } }),
  })
}

/** One that was sent on meanwhile is still on its way. */
const withoutArrived = (going: ExpectedLinks, keys: readonly string[], at: string): ExpectedLinks =>
  Object.fromEntries(Object.entries(going).filter(([key, to]) => !keys.includes(key) || to !== at))

export async function undoMove(board: ThemeBoard): Promise<void> {
  const moved = (await board.moves.undo?.()) ?? []
  if (moved.length > 0) settle(board, moved[0]?.to)
}

/** Nothing is ticked any more, and the theme that statements went to is open. */
function settle(board: ThemeBoard, name: string | undefined): void {
  board.set({ ticked: {} })
  const pet = board.work.pets.find((one) => one.name === name)
  if (pet) board.openPet(pet.id)
}

/** Asks for the name of a theme that is made of statements. */
export const startPet = (board: ThemeBoard, building: ExpectedLinks): void =>
  board.set({ building })

/** A theme was made: it is open now, with its statements. */
export function showNewPet(board: ThemeBoard, { id, name }: PersonalTheme): void {
  const { building = {}, ticked } = board.get()
  const others = Object.entries(ticked).filter(([key]) => !(key in building))
  board.set({ building: undefined, ticked: Object.fromEntries(others) })
  board.moves.begin(`Personal theme created: ${name}.`)
  board.openPet(id)
}

export async function removePet(board: ThemeBoard, { id }: PersonalTheme): Promise<boolean> {
  const { moves, work } = board
  moves.calm()
  try {
    await whileLinking(work.desk, () => removeIpaTheme(work.desk, 'pet', id))
  } catch (failure) {
    moves.fail(failure)
    return false
  }
  moves.begin()
  board.openPet('')
  board.set({ ticked: {}, query: '', filter: 'loose' })
  return true
}

export function reorder(board: ThemeBoard, moved: string, target: string): void {
  const ids = inOrder(board.work.pets, board.get().order).map(({ id }) => id)
  if (moved === target || !ids.includes(moved) || !ids.includes(target)) return
  board.keepOrder(reordered(ids, moved, target))
  board.moves.tell('Theme display order updated.')
}

/** Where statements can go, and what is done once they are there. */
export const destinations = (
  board: ThemeBoard,
  links: ExpectedLinks,
  moved?: () => void,
): ActionMenuItem[] => [
  ...board.work.pets.map(({ id, name }) => ({
    id,
    label: name,
    select() {
      // It can have been renamed or deleted while the menu was open.
      const pet = recordIn(board.work.pets, id)
      if (pet) void moveTo(board, links, pet.name)
      else board.moves.fail(new Error(PET_GONE))
      moved?.()
    },
  })),
  {
    id: 'loose',
    label: 'Not yet in a personal theme',
    select() {
      void moveTo(board, links, '')
      moved?.()
    },
  },
]

/** The same for a single statement, which can also become a theme. */
export function statementMenu(
  board: ThemeBoard,
  statement: CaseStatement,
  opener: HTMLElement,
): ActionMenuItem[] {
  const links = { [statement.key]: statement.pet }
  const isHere = ({ id, label }: ActionMenuItem) =>
    id === 'loose' ? isLoose(board.work, statement) && !statement.pet : label === statement.pet
  return [
    { id: 'new', label: 'New personal theme…', select: () => startPet(board, links) },
    ...destinations(board, links, keysAfter(board, opener)).filter((item) => !isHere(item)),
  ]
}

/** Lets the keys go on at the row beside the one that is moved, if that leaves its list. */
function keysAfter(board: ThemeBoard, opener: HTMLElement): () => void {
  return () => {
    const leaves = board.get().filter === 'loose' || opener.closest('[data-pet-id]')
    if (!leaves || focusedNow() !== opener) return
    const list = opener.closest('ul')
    const openers = [...(list?.querySelectorAll<HTMLElement>('[data-moves-statement]') ?? [])]
    const place = openers.indexOf(opener)
    const heir = openers[place + 1] ?? openers[place - 1]
    heir?.focus({ preventScroll: true })
  }
}
