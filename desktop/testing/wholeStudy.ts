/*
 * Fills a new study in the real stores with linked records. Interviews, a code and two extracts
 * are written for every method. Then one of three branches adds the rest: the method's workspace,
 * the themes with an arrangement, or the plain records. Records find each other by the ids in
 * `ANN`, `ZOE` and `SEA`, which the whole workspaces use too.
 */
import { saveAnalytic } from '../main/analysis/analytic/analyticWorkspace'
import { writeAnnotations } from '../main/analysis/coding/annotations'
import { writeCodes } from '../main/analysis/coding/codes'
import { addTheme } from '../main/analysis/coding/themes'
import { saveFramework } from '../main/analysis/framework/frameworkWorkspace'
import { saveArrangement } from '../main/analysis/ipa/caseArrangements'
import { writeIpa } from '../main/analysis/ipa/ipaThemes'
import { setStudioNote } from '../main/analysis/notes/studioNotes'
import { writeDiary } from '../main/analysis/records/diary'
import { setStudyContext } from '../main/analysis/records/studyContext'
import { writeSupervision } from '../main/analysis/records/supervisionFile'
import { addTodo } from '../main/analysis/records/todos'
import { readReflexive, saveReflexive } from '../main/analysis/reflexive/reflexiveWorkspace'
import { createProject } from '../main/store/projects'
import { type ChangingStudy, withoutUndo } from '../main/store/writeRecords'
import type { AnalyticMethod } from '../shared/analytic/analyticState'
import type { CaseArrangement } from '../shared/ipa/caseArrangements'
import type { DiaryEntry } from '../shared/records/diary'
import type { SupervisionMeeting } from '../shared/records/supervision'
import { type WorkspaceName, workspaceOf } from '../shared/studio/workspaceOf'
import { type MethodType, methodShowsIpaTools } from '../shared/study/methodTypes'
import type { TranscriptSegment } from '../shared/transcript/transcriptDocument'
import { addInterview } from './addInterview'
import { makeAnnotation } from './makeAnnotation'
import { makeDocument } from './makeTurn'
import {
  ANN,
  SEA,
  type Whole,
  wholeAnalytic,
  wholeCode,
  wholeExtract,
  wholeFramework,
  wholeGroupTheme,
  wholePersonalTheme,
  wholeReflexive,
  ZOE,
} from './wholeWorkspaces'

/**
 * One fixed time for the stamps given here, so they are the same in each run.
 */
const NOW = '2026-01-01T00:00:00.000Z'
const stamps = { created_at: NOW, updated_at: NOW }

/**
 * The only turn of Ann's interview. The whole extract points at its id and quotes "low" from
 * characters 3 to 6 of its text, so a change to the id or the text has to be made there too.
 */
const turn: Whole<TranscriptSegment> = {
  ...{ id: 'turn-1', line_number: 1, start: 0, end: 4, speaker: 'Zoe', text: 'At low tide.' },
  ...{ anonymised_text: 'At low tide.', anonymised_speaker: 'Ida', theme: 'Sea', codes: ['Sea'] },
  ...{ exploratory_notes: 'Waits.', linguistic_notes: 'Short.', conceptual_notes: 'Time.' },
  ...{ experiential_statement: 'Is patient.', memo: 'Ask again.' },
  words: [{ id: 'word', text: 'At', start: 0, end: 1 }],
}

/**
 * Belongs to Ann's interview. Her extract is in the group and on the canvas, while the reason is
 * kept for Zoe's, which is in no group.
 */
const arrangement: Whole<CaseArrangement> = {
  ...{ id: 'arrangement', transcript_id: ANN.id, name: 'First', set_aside: [], updated_at: NOW },
  groups: [{ id: 'group', name: 'Waiting', statement_keys: [ANN.extract] }],
  reasons: { [ZOE.extract]: 'Not hers.' },
  canvas: {
    version: 1,
    statements: { [ANN.extract]: { x: 1, y: 2, pinned: true, tone: 'sand' } },
  },
}

/**
 * Entry and meeting name each other: `meeting_id` here is the meeting's id, and `discussed` there
 * holds this entry's id. Neither id can change alone.
 */
const entry: Whole<DiaryEntry> = {
  ...{ id: 'entry', title: 'Tides', text: 'I like the sea.', tags: ['sea'], transcript_id: ANN.id },
  ...{ at: 3, links: [{ kind: 'quote', ref: ANN.extract }], about: 'category', ...stamps },
  supervision: { meeting_id: 'meeting', part: 'notes' },
}

const meeting: Whole<SupervisionMeeting> = {
  ...{ id: 'meeting', date: '2026-01-02', time: '14:00', with: 'Ada', discussed: ['entry'] },
  ...{ agreed: [{ id: 'line', text: 'Ask.', done: true, created_at: NOW }], ...stamps },
}

/** A study with everything in it that is its method's own, and every field filled in. Answers its id. */
export function makeWholeStudy(method_type: MethodType): string {
  const { id, title } = createProject({ title: 'Tides', method_type })
  const project = withoutUndo(id)
  // The study's id exists only from here on, so it is laid over the made document after the
  // spread.
  addInterview(id, ANN.id, { ...makeDocument(turn), project_id: id, project_title: title })
  addInterview(id, ZOE.id, makeDocument({ text: turn.text }))
  writeCodes(project, [{ id: SEA, ...wholeCode, ...stamps }])
  // `wholeExtract` has an empty `project_id`, so the real one has to come after its spread. The
  // code that the extract carries is written just before.
  writeAnnotations(project, [
    { id: ANN.extract, ...wholeExtract, project_id: id, ...stamps },
    makeAnnotation({ id: ZOE.extract, transcript_id: ZOE.id, segment_id: 'turn-1', quote: 'low' }),
  ])
  // The workspace decides first: a method that has one gets neither themes nor plain records, even
  // if it shows the IPA tools as well.
  const name = workspaceOf(method_type)
  if (name) WORKSPACES[name](id, method_type)
  else if (methodShowsIpaTools(method_type)) writeThemes(project)
  else writeRecords(project)
  return id
}

/**
 * Keyed by every workspace name, so a new name doesn't compile until it has a writer here.
 */
const WORKSPACES: Record<WorkspaceName, (projectId: string, method: MethodType) => void> = {
  // The second argument is the revision that the save builds on. Nothing has been saved in this
  // study yet, so it is "empty", as in the whole framework itself.
  framework: (projectId) => saveFramework(projectId, 'empty', wholeFramework, 'Write'),
  // Asks the store for the revision that stands now and doesn't assume "empty" as the other two
  // do.
  reflexive: (projectId) =>
    saveReflexive(projectId, readReflexive(projectId).revision, wholeReflexive, 'Write'),
  // The cast isn't checked. A method that led here without an entry in `PARTS` would be saved
  // without its parts, as spreading undefined adds nothing.
  analytic: (projectId, method) =>
    saveAnalytic(projectId, 'empty', wholeAnalytic(method as AnalyticMethod), 'Write'),
}

/**
 * Themes come before the arrangement, which refers to extracts and not to them. Their ids are
 * given here because the whole themes leave them out.
 */
function writeThemes(project: ChangingStudy): void {
  writeIpa(project, {
    pets: [{ id: 'pet', ...wholePersonalTheme, ...stamps }],
    gets: [{ id: 'get', ...wholeGroupTheme, ...stamps }],
  })
  saveArrangement(project, arrangement)
}

/** Every study can have them. In one place, the others stay small. */
function writeRecords(project: ChangingStudy): void {
  // Meeting and entry name each other, so whichever is written first points for a moment at a
  // record that isn't stored yet.
  writeSupervision(project, [meeting])
  writeDiary(project, [entry])
  addTheme(project, { name: 'Sea', description: 'All of it.', memo: 'Wide.' })
  addTodo(project, 'Ask again.')
  setStudyContext(project, { sample: 'Two people.' })
  setStudioNote(project, ANN.id, 'Half a thought')
}
