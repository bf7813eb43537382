import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import {
  addCodes,
  addTheme,
  canBePartOf,
  canSplit,
  changeTheme,
  combineThemes,
  relateThemes,
  removeTheme,
  splitTheme,
  takeOutCodes,
  unrelateThemes,
} from '../../../shared/reflexive/themeChanges'
import { RELATED } from '../../../shared/reflexive/themes'
import { confirmDialog } from '../../frame/dialogs/confirmDialog'
import { textPrompt } from '../../frame/dialogs/textPrompt'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { recordIn } from '../../study/recordIn'
import { stored } from '../../study/stored'
import { askWhy, dropQuestion, latestChange } from '../decisions/askWhy'
import { placeInHand, scrollToTheme, showNewTheme } from './showTheme'
import type { ThemeDesk } from './ThemeDesk'

// What can be done with themes, wherever it is asked for. Each is seen at once, and one step that can be undone.

const codeName = ({ road }: ThemeDesk, codeId: string): string | undefined =>
  recordIn(stored.codes.get([road.projectId]).value, codeId)?.name

/** Milliseconds that a new theme stands out. */
const NEW_FOR = 700

/** Makes a theme of codes, by default of those that are ticked, and leads to what it is about. */
export async function createTheme(desk: ThemeDesk, codeIds = desk.get().ticked): Promise<void> {
  const themeId = crypto.randomUUID()
  const { themeId: before } = desk.get()
  const isStored = desk.road.act('Create theme', (state) => addTheme(state, themeId, codeIds))
  // At once: one may write on it before it is stored.
  desk.go('themes')
  desk.select(themeId)
  desk.untick(codeIds)
  desk.set({ showsArchived: false, justMade: themeId })
  setTimeout(() => desk.get().justMade === themeId && desk.set({ justMade: '' }), NEW_FOR)
  showNewTheme(themeId)
  if (await isStored) return
  desk.set({ themeId: before })
  desk.tickAgain(codeIds)
}

export async function linkCodes(
  desk: ThemeDesk,
  codeIds: readonly string[],
  themeId = desk.get().themeId,
): Promise<boolean> {
  const [codeId, another] = codeIds
  if (codeId === undefined) return false
  const what = another ? `${codeIds.length} codes` : quoted(codeName(desk, codeId), 'the code')
  const isLinked = desk.road.act(
    'Add codes to a theme',
    (state) => addCodes(state, themeId, codeIds),
    { told: `Added ${what} to “${desk.nameOf(themeId)}”.` },
  )
  desk.select(themeId)
  desk.set({ ticked: [] })
  if (await isLinked) return true
  desk.tickAgain(codeIds)
  return false
}

const quoted = (name: string | undefined, otherwise: string) => (name ? `“${name}”` : otherwise)

export async function moveCode(
  desk: ThemeDesk,
  codeId: string,
  fromId: string,
  toId: string,
): Promise<void> {
  const name = codeName(desk, codeId)
  const isMoved = await desk.road.act(
    'Move a code to another theme',
    (state) => addCodes(takeOutCodes(state, [fromId], [codeId]), toId, [codeId]),
    { told: `Moved ${quoted(name, 'the code')} to “${desk.nameOf(toId)}”.` },
  )
  if (!isMoved) return
  desk.select(toId)
  if (desk.hasMoved) return
  desk.hasMoved = true
  const changeId = await latestChange(desk)
  const moveQuestion = { codeName: name ?? 'a code', fromId, themeId: toId, changeId }
  desk.set({ moveQuestion, moveAnswer: '' })
}

export async function takeOutCode(
  desk: ThemeDesk,
  codeId: string,
  themeIds: readonly string[],
): Promise<void> {
  const themes = themeIds.map((id) => `“${desk.nameOf(id)}”`).join(' and ')
  await desk.road.act(
    'Take a code out of a theme',
    (state) => takeOutCodes(state, themeIds, [codeId]),
    { told: `Took ${quoted(codeName(desk, codeId), 'the code')} out of ${themes}.` },
  )
}

/** Makes a theme of its own of the ticked codes of the theme in hand. */
export async function splitTicked(desk: ThemeDesk): Promise<void> {
  const { themeId: fromId, ticked } = desk.get()
  const from = desk.theme(fromId)
  if (!canSplit(from, ticked)) {
    return desk.road.fail(new Error('Select codes belonging to this theme.'))
  }
  const themeId = crypto.randomUUID()
  const isSplit = await desk.road.act(
    'Split codes into a new theme',
    (state) => splitTheme(state, fromId, ticked, themeId),
    { told: 'Split into a new theme.' },
  )
  if (!isSplit) return
  desk.select(themeId)
  desk.untick(ticked)
  await askWhy(desk, { themeId, kind: 'split', subject: from?.name || 'Unnamed theme' })
}

/** Archives one theme, and leaves what it rests on to the other. */
export async function combine(desk: ThemeDesk, fromId: string, intoId: string): Promise<void> {
  const [from, into] = [desk.theme(fromId), desk.theme(intoId)]
  if (!from || !into || from.archived || into.archived || fromId === intoId) return
  const { projectId } = desk.road
  const lists: (readonly { id: string }[] | undefined)[] = [
    stored.codes.get([projectId]).value,
    stored.annotations.get([projectId]).value,
  ]
  // A theme can't take over what has left the study since: the store would refuse all of it.
  const isThere = (id: string) => lists.some((list) => !list || recordIn(list, id))
  // One of them can be archived while what was typed before is being stored.
  let isCombined = false
  const isStored = await desk.road.act('Combine themes', (state) => {
    const combined = combineThemes(state, fromId, intoId, isThere)
    isCombined = combined !== state
    return combined
  })
  if (!isStored || !isCombined) return
  await desk.road.sayDone(`Combined into “${desk.nameOf(intoId)}”.`)
  desk.select(intoId)
  await askWhy(desk, { themeId: intoId, kind: 'combine', subject: from.name || 'Unnamed theme' })
}

/** Archives a theme, or takes it back into use. */
export async function toggleArchived(desk: ThemeDesk, themeId: string): Promise<void> {
  const theme = desk.theme(themeId)
  if (!theme) return
  const archived = !theme.archived
  const isDone = await desk.road.act(
    archived ? 'Archive theme' : 'Restore theme',
    (state) => changeTheme(state, themeId, () => ({ archived })),
    {
      told: archived
        ? `“${desk.nameOf(themeId)}” is archived with its writing and evidence.`
        : 'Theme restored.',
    },
  )
  if (!isDone) return
  if (archived) return askWhy(desk, { themeId, kind: 'archive' })
  desk.set({ showsArchived: false })
  const asked = desk.get().questions.find((question) => question.themeId === themeId)
  if (asked?.kind === 'archive' && !asked.answer.trim()) dropQuestion(desk, asked)
  // It stands among all others again, wherever these are listed.
  onceDrawn(() => {
    scrollToTheme('card', themeId)
    scrollToTheme('choice', themeId)
  })
}

export async function deleteTheme(desk: ThemeDesk, themeId: string): Promise<void> {
  const isSure = await confirmDialog({
    title: `Delete “${desk.nameOf(themeId)}”?`,
    body: 'Its codes and source quotations are kept, and you can undo this.',
    confirmLabel: 'Delete theme',
  })
  if (!isSure) return
  const isGone = await desk.road.act('Delete theme', (state) => removeTheme(state, themeId), {
    told: 'Theme deleted.',
  })
  if (!isGone) return
  const next = desk.firstTheme()
  desk.select(next)
  onceDrawn(() => placeInHand(next)?.focus({ preventScroll: true }))
}

export const setStatus = (
  { road }: ThemeDesk,
  themeId: string,
  status: ReflexiveTheme['status'],
): Promise<boolean> =>
  road.act('Change theme status', (state) => changeTheme(state, themeId, () => ({ status })))

/** Draws a relation between two themes, and asks for its wording. One that is there is only worded anew. */
export async function relate(desk: ThemeDesk, fromId: string, toId: string): Promise<void> {
  const say = (label: string) =>
    desk.road.act('Connect two themes', (state) => relateThemes(state, fromId, toId, label))
  const relation = desk.theme(fromId)?.relations?.find(({ targetId }) => targetId === toId)
  const { label } = relation ?? { label: RELATED }
  // Whoever types at once isn't kept waiting.
  const isStored = relation ? true : say(RELATED)
  const answer = await textPrompt('How are these themes related?', label === RELATED ? '' : label)
  if (answer === null) return
  if (!(await isStored) || (answer.trim() || RELATED) !== label) await say(answer)
}

export const unrelate = ({ road }: ThemeDesk, fromId: string, toId: string): Promise<boolean> =>
  road.act('Remove a theme relationship', (state) => unrelateThemes(state, fromId, toId), {
    told: 'Relationship removed.',
  })

export async function makePartOf(
  desk: ThemeDesk,
  childId: string,
  parentId: string,
): Promise<void> {
  if (!canBePartOf(desk.road.controller.get().themes, childId, parentId)) return
  await desk.road.act(
    'Make a theme part of another',
    (state) => changeTheme(state, childId, () => ({ parentId })),
    { told: `Now part of “${desk.nameOf(parentId)}”.` },
  )
}

export const detach = ({ road }: ThemeDesk, childId: string): Promise<boolean> =>
  road.act(
    'Detach subtheme from its parent',
    (state) => changeTheme(state, childId, () => ({ parentId: '' })),
    { told: 'It stands apart from its parent now.' },
  )
