/*
 * Exercises the changes to chart cells through an opened workspace controller and reads the
 * outcome back through the api. Before each test a project with two interviews, one coded passage,
 * one category and one reviewed cell is built anew, and the tests share it through project,
 * controller and road. The tests then change linked material, aim at places that are not in the
 * chart, or rename a case group, and check what is stored or that the draft is untouched.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { FrameworkState } from '../../../shared/framework/frameworkState'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import { addInterview } from '../../../testing/addInterview'
import { answerFromHandlers } from '../../../testing/answerFromHandlers'
import { api } from '../../../testing/api'
import { makeFrameworkCategory } from '../../../testing/makeFrameworkState'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { changePassages } from '../../studio/createWorkspaces'
import type { StudioRoad } from '../../studio/useWorkspace'
import type { WorkspaceController } from '../../studio/WorkspaceController'
import { caseGroupChanges, NEW_CASE } from '../cases/caseGroupChanges'
import { frameworkWorkspaces } from '../frameworkWorkspaces'
import { cellChanges } from './cellChanges'

vi.mock('../../frame/api', () => import('../../../testing/api'))
temporaryDataFolder()

const ANN = { caseId: 'Ann', categoryId: 'door' }
const text = 'The tide was low. Nobody came.'

let project: ProjectDetailForScreens
let controller: WorkspaceController<FrameworkState>
/** As the studio's hook has it. */
let road: StudioRoad<FrameworkState>

/**
 * Codes a stretch of the one turn by its offsets, end exclusive: 0 to 17 is "The tide was low."
 * and 18 to 30 is "Nobody came." Both get the code name Tide.
 */
const code = (start: number, end: number) =>
  changePassages(project.id, () => {
    const words = text.slice(start, end)
    const passage = { transcriptId: 'Ann', segmentId: 'turn-1', start, end, words }
    return api.framework.code(project.id, { ...passage, name: 'Tide' })
  })

beforeEach(async () => {
  // Resetting drops the mocks' implementations, so the handlers have to be attached after it and
  // before the first api call.
  vi.resetAllMocks()
  answerFromHandlers()
  const { id } = await api.project.create({ title: 'Tides', method_type: 'framework' })
  for (const name of ['Ann', 'Zoe']) addInterview(id, name, makeDocument({ text }))
  project = (await api.project.get(id)) as ProjectDetailForScreens
  // Coded before the category is made, because the category takes its codeIds from this passage.
  const extract = await code(0, 17)
  controller = await frameworkWorkspaces.open(id)
  road = {
    controller,
    edit: (change, options) => controller.edit(change, options),
    // The label is spread in last, so it wins over one in the options, and the promise gives true
    // once the controller's act has resolved.
    act: (label, change, options) => controller.act(change, { ...options, label }).then(() => true),
  } as StudioRoad<FrameworkState>
  const category = makeFrameworkCategory({ id: 'door', codeIds: extract.code_ids })
  await road.act('Create', (state) => ({ ...state, categories: [category] }))
  const { write, review } = cellChanges({ project, road })
  // Deliberately followed by the review without a flush between them: the first test checks that
  // the words and the mark both reach the store.
  write(ANN, () => ({ summary: 'Waits.' }))
  await review(ANN, true)
})

const writeNote = async () => {
  const journal = { text: 'Low again.', observations: [] }
  // The note touches no cell. Flushing it makes a later save happen, so that a read afterwards
  // tells whether such a save brings the review back.
  controller.edit((state) => ({ ...state, familiarisation: { Ann: journal } }))
  await controller.flush()
}
const stored = async () => (await api.framework.read(project.id)).cells.Ann?.door

test('what is marked right after the last word is reviewed', async () => {
  expect(await stored()).toMatchObject({ summary: 'Waits.', reviewed: true })
})

const changes: [change: string, make: () => Promise<unknown>][] = [
  ['another coded passage', () => code(18, 30)],
  [
    'a passage that another case takes',
    async () => {
      // The only passage so far is the one from beforeEach, which the cell's category finds by its
      // code. The new case is made of that passage.
      const [extract] = await api.annotations.list(project.id)
      const annotationIds = [extract?.id ?? '']
      const group = { name: 'Tide', transcriptIds: ['Ann'], isOfPassages: true, annotationIds }
      return caseGroupChanges({ project, road }).save({ ...NEW_CASE, ...group })
    },
  ],
]
// Each change gets a test of its own, since each must start from the reviewed cell that beforeEach
// leaves.
for (const [change, make] of changes) {
  test(`${change} takes a review away, and nothing that is written next renews it`, async () => {
    await make()
    await writeNote()
    expect(await stored()).toMatchObject({
      reviewed: false,
      reviewReason: 'Linked material changed. Review the summary in context.',
    })
  })
}

// Checked with toBe, not by equality: a refused change must hand back the very same state object.
test('a cell whose case or category has gone takes no words', () => {
  const { write } = cellChanges({ project, road })
  const before = controller.get()
  write({ ...ANN, caseId: 'gone' }, () => ({ summary: 'On.' }))
  write({ ...ANN, categoryId: 'gone' }, () => ({ summary: 'On.' }))
  expect(controller.get()).toBe(before)
})

test('what was written about a grouping calls it by its new name', async () => {
  const { save } = caseGroupChanges({ project, road })
  const pair = { ...NEW_CASE, name: 'Pair', transcriptIds: ['Ann'] }
  await save(pair)
  const compared = (name: string) => ({ comparison: `Difference — ${name} and Zoe: Longer.` })
  await road.act('Compare', (state) => ({
    ...state,
    categories: state.categories.map((category) => ({ ...category, ...compared('Pair') })),
  }))
  // Saving with the id of the existing group renames it. The expected array has one entry, so a
  // second group added by mistake would fail the test.
  const id = controller.get().caseGroups?.[0]?.id ?? ''
  await save({ ...pair, id, name: 'Sisters' })
  expect(await api.framework.read(project.id)).toMatchObject({
    categories: [compared('Sisters')],
    caseGroups: [{ id, name: 'Sisters' }],
  })
})
