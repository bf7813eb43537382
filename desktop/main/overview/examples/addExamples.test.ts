/*
 * Runs the whole pack against a temporary data folder and reads the outcome back through the
 * stores and workspaces. The tests count on starting without projects: the first expects all five
 * studies to be created, the last exactly four to remain. Several of them undo or damage one study
 * after a first request and then ask again, which leads through the branch that completes a study
 * instead of creating it.
 */
import { readdirSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { readAnalytic } from '../../analysis/analytic/analyticWorkspace'
import { listAnnotations } from '../../analysis/coding/annotations'
import { listCodes } from '../../analysis/coding/codes'
import { readFramework } from '../../analysis/framework/frameworkWorkspace'
import { addDiaryEntry } from '../../analysis/records/diary'
import { readReflexive, saveReflexive } from '../../analysis/reflexive/reflexiveWorkspace'
import { projectsRoot } from '../../store/dataFolder'
import { listHistory, undo } from '../../store/history'
import { listTranscripts, renameTranscript } from '../../store/interviews'
import { createProject, listProjects } from '../../store/projects'
import { loadTranscript, saveTranscript } from '../../store/transcriptDocuments'
import { createOrCompleteExamplePack } from './addExamples'
import { LABEL } from './examplePack'

// The spy option keeps the real diary functions and wraps them, so entries are still written while
// one test can make a single call fail.
vi.mock('../../analysis/records/diary', { spy: true })
temporaryDataFolder()
beforeEach(() => {
  vi.clearAllMocks()
})

const TITLES = {
  reflexive_ta: 'EXAMPLE | Reflexive thematic analysis',
  framework: 'EXAMPLE | Framework analysis',
  grounded_theory: 'EXAMPLE | Constructivist grounded theory',
  narrative: 'EXAMPLE | Narrative analysis',
  content_analysis: 'EXAMPLE | Qualitative content analysis',
}
/**
 * The pack’s reply is compared with this as an array, so the order of TITLES has to be the order
 * in which the pack goes through its studies.
 */
const all = Object.values(TITLES)

const idOf = (method: keyof typeof TITLES) =>
  listProjects().find(({ method_type }) => method_type === method)?.id ?? ''

test('the five studies are there, whole, after one request, and the next changes nothing', () => {
  expect(createOrCompleteExamplePack()).toEqual({ created: all, completed: [], unchanged: [] })
  // After the method, a row holds interviews, codes, extracts, saved quotations, uncertain
  // extracts and steps in the history.
  const sizes = listProjects().map(({ id, method_type, interview_count }) => {
    const extracts = listAnnotations(id)
    const saved = extracts.filter(({ in_quote_bank }) => in_quote_bank).length
    const uncertain = extracts.filter(({ flags }) => flags.uncertainty).length
    const steps = listHistory(id).entries.length
    const counts = [listCodes(id).length, extracts.length, saved, uncertain, steps]
    return [method_type, interview_count, ...counts]
  })
  // The list has the latest project first; reversed, it shows the studies in the order in which
  // they were made.
  expect(sizes.reverse()).toEqual([
    ['reflexive_ta', 3, 8, 22, 10, 0, 1],
    ['framework', 3, 5, 24, 9, 0, 1],
    ['grounded_theory', 3, 7, 18, 9, 3, 1],
    ['narrative', 2, 5, 16, 6, 0, 1],
    ['content_analysis', 3, 6, 24, 9, 0, 25],
  ])
  // Cells are nested two deep, so the outer values are flattened once more to get a plain list of
  // cells.
  const chart = Object.values(readFramework(idOf('framework')).cells).flatMap(Object.values)
  expect(chart.filter(({ reviewed }) => reviewed)).toHaveLength(14)
  const { units } = readAnalytic(idOf('content_analysis'))
  // Three interviews of eight answers make 24 units. The two that are set aside count as reviewed
  // as well.
  expect(Object.values(units).filter(({ reviewed }) => reviewed)).toHaveLength(24)
  expect(Object.values(units).filter(({ excluded }) => excluded)).toHaveLength(2)

  // Comparing the whole list also catches a second request that changes nothing but the order of
  // the projects.
  const before = listProjects()
  expect(createOrCompleteExamplePack()).toEqual({ created: [], completed: [], unchanged: all })
  expect(listProjects()).toEqual(before)
})

test('the study that was first in the list stays first', () => {
  // Made first, it would end up below five newer studies if the pack didn’t touch it again at the
  // end.
  const own = createProject({ title: 'Tides' }).id
  createOrCompleteExamplePack()
  expect(listProjects()[0]?.id).toBe(own)
})

test('an analysis that was undone is placed again on the passages that are there', () => {
  createOrCompleteExamplePack()
  const project = idOf('framework')
  // The analysis went in as one step, so one undo removes it and leaves the interviews and their
  // passages. The label proves that this was the step undone.
  expect(undo(project)?.label).toBe(LABEL)
  const [interview] = listTranscripts(project)
  const document = loadTranscript(project, interview?.id ?? '')
  // A question was split, so that every answer below it has moved.
  const added = { ...(document.segments[0] as TranscriptSegment), id: 'added' }
  // Numbers the turns from 1 again: the copy gets 1 and the former first turn gets 2, so a passage
  // looked up by its old line would be one off.
  const moved = [added, ...document.segments].map((turn, index) => ({
    ...turn,
    line_number: index + 1,
  }))
  saveTranscript(project, interview?.id ?? '', { ...document, segments: moved })
  // Read after the transcript was saved, so that the comparison below shows what completing does
  // to the passages: none is added, moved or lost.
  const passages = listAnnotations(project)
  expect(createOrCompleteExamplePack().completed).toEqual([TITLES.framework])
  expect(listAnnotations(project)).toEqual(passages)
  expect(readFramework(project).categories).toHaveLength(6)
})

test('the analysis comes back after all themes were removed, and one undo takes it away again', () => {
  createOrCompleteExamplePack()
  const project = idOf('reflexive_ta')
  const { revision, ...state } = readReflexive(project)
  // An introduction stays behind on purpose: the workspace counts as empty without themes, even if
  // somebody has written in it.
  const emptied = { ...state, revision, introduction: 'My own.', themes: [] }
  saveReflexive(project, revision, emptied, 'Remove themes')
  expect(createOrCompleteExamplePack().completed).toEqual([TITLES.reflexive_ta])
  expect(readReflexive(project).themes).toHaveLength(3)
  // Completing replaced the introduction too; a single undo has to bring back both the text and
  // the empty list of themes.
  undo(project)
  expect(readReflexive(project)).toMatchObject({ introduction: 'My own.', themes: [] })
})

test('one that can’t be completed says why, and the others are left alone', () => {
  createOrCompleteExamplePack()
  const project = idOf('narrative')
  // Without this undo the study would still have its analysis and be passed over as unchanged,
  // before any interview is looked up by its title.
  undo(project)
  renameTranscript(listTranscripts(project)[0]?.id ?? '', 'The radiator')
  expect(createOrCompleteExamplePack).toThrow(
    `Some worked examples could not be added or completed. The others were kept.
- EXAMPLE | Narrative analysis: The interview “Kezia | fictional interview” is no longer in this study, so its worked analysis cannot be placed.`,
  )
})

test('nothing is left of a study that fails halfway, and the next request makes it', () => {
  // Fails the first diary entry only. It falls in the reflexive study, which comes first; the
  // other four then find the real function again.
  vi.mocked(addDiaryEntry).mockImplementationOnce(() => {
    throw new Error('No room.')
  })
  expect(createOrCompleteExamplePack).toThrow(/kept\.\n- EXAMPLE \| Reflexive .+: No room\.$/)
  expect(listProjects()).toHaveLength(4)
  // The folder on disk has to go as well as the entry in the list.
  expect(readdirSync(projectsRoot())).toHaveLength(4)
  expect(createOrCompleteExamplePack().created).toEqual([TITLES.reflexive_ta])
})
