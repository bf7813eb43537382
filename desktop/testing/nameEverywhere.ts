/*
 * Prepares a made study for tests that look for a name in what leaves it. The records in the
 * analysis files are completed with the fields of the whole examples, their references are pointed
 * at the study's own interviews, codes and extracts, and the name is added to their texts.
 * Transcripts, the empty details of participants and the project row follow. The study must
 * already be stored, since its files and rows are read first and then written over.
 */
import { join } from 'node:path'
import type { MadeStudy } from '../../tools/study/makeStudy'
import { getDb } from '../main/store/database'
import { projectDir } from '../main/store/dataFolder'
import { getTranscriptMeta } from '../main/store/interviews'
import { readJson, writeJson } from '../main/store/jsonFiles'
import { getProjectMeta } from '../main/store/projects'
import { listPseudonyms } from '../main/store/pseudonyms'
import { loadTranscript, saveTranscript } from '../main/store/transcriptDocuments'
import type { AnalyticMethod } from '../shared/analytic/analyticState'
import type { Annotation } from '../shared/coding/annotations'
import type { Code } from '../shared/coding/codes'
import type { FrameworkState } from '../shared/framework/frameworkState'
import type { IpaStore } from '../shared/ipa/ipaThemes'
import { namesIn } from '../shared/pseudonyms/pseudonymise'
import type { DiaryEntry } from '../shared/records/diary'
import type { SupervisionFile } from '../shared/records/supervision'
import { reflectionText } from '../shared/studio/quotedReflection'
import { type WorkspaceName, workspaceOf } from '../shared/studio/workspaceOf'
import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  FRAMEWORK_FILE,
  IPA_FILE,
  REFLEXIVE_FILE,
  STUDY_CONTEXT_FILE,
  SUPERVISION_FILE,
  THEMES_FILE,
} from '../shared/study/analysisFileNames'
import { eachText } from './eachText'
import {
  ANN,
  SEA,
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
 * Fills every field that the analysis of a made study can have, and writes a name into each that somebody writes.
 * Nothing that leaves the study with pseudonyms may have it.
 */
export function nameEverywhere(study: MadeStudy, name: string): void {
  const { projectId, interviewIds } = study
  // The whole analysis is built before the first file is written, so nothing it reads has the
  // added name yet.
  for (const [file, content] of Object.entries(wholeAnalysis(study))) {
    writeJson(join(projectDir(projectId), file), withName(content, name))
  }
  for (const id of interviewIds) {
    const { segments, ...about } = loadTranscript(projectId, id)
    // Each text gets the name and its field, so a name that is found also tells where it came
    // from: the code Sea begins with Sea, then the name. Trimming drops the space that an empty
    // text would leave in front. The spoken words are put back as they were loaded.
    const named = segments.map((turn) => ({
      ...eachText({ ...turn, codes: ['Sea'] }, (text, field) => `${text} ${name} ${field}`.trim()),
      text: turn.text,
    }))
    saveTranscript(projectId, id, { ...withName(about, name), segments: named })
    nameInDetails(id, name)
  }
  // The name is bound with a space in front, so Tea becomes Tea Ruth. Title and study title keep
  // their words, while the other three columns are replaced, which also fills those that are null:
  // in SQL, null joined with a text stays null.
  getDb()
    .prepare(
      `UPDATE projects SET title = title || @name, study_title = study_title || @name,
       description = @name, researcher_name = @name, interviewer_name = @name`,
    )
    .run({ name: ` ${name}` })
}

/** In what can be written about a participant, and isn't yet. */
function nameInDetails(interviewId: string, name: string): void {
  const fields = Object.entries(getTranscriptMeta(interviewId) ?? {})
  // Only null columns are taken, so details that are already written stay. They become empty
  // texts, because eachText is there to visit texts.
  const empty = fields.flatMap(([field, value]) => (value === null ? [[field, '']] : []))
  eachText(Object.fromEntries(empty), (_text, field) => {
    // A column can't be a bound parameter, so its name stands in the statement itself; it comes
    // from the keys of the interview's own record. The write happens while eachText visits the
    // fields, and the object it returns isn't used.
    getDb().prepare(`UPDATE transcripts SET ${field} = ? WHERE id = ?`).run(name, interviewId)
    return name
  })
}

/** Every record of the study with all its fields, by file. */
function wholeAnalysis(study: MadeStudy): Record<string, unknown> {
  const read = <Content>(file: string) =>
    readJson(join(projectDir(study.projectId), file), {} as Content)
  const codes = read<Code[]>(CODEBOOK_FILE)
  const extracts = read<Annotation[]>(ANNOTATIONS_FILE)
  const names = listPseudonyms(study.projectId)
  // Passages that hold a name from the list of pseudonyms. The diary and the workspaces quote
  // these, so that what they quote has a name to replace.
  const naming = extracts.filter(({ quote }) => namesIn(quote, names).length > 0)
  const supervision = read<SupervisionFile>(SUPERVISION_FILE)
  const method = getProjectMeta(study.projectId).method_type
  const workspace = workspaceOf(method)
  // The whole example comes first and the study's record over it: missing fields are filled, and
  // ids and quotes stay the study's own. Extracts all get the first code, whatever they had. A
  // method without a workspace gets its themes completed instead.
  return {
    [THEMES_FILE]: read(THEMES_FILE),
    [STUDY_CONTEXT_FILE]: read(STUDY_CONTEXT_FILE),
    [SUPERVISION_FILE]: supervision,
    [DIARY_FILE]: broughtTo(supervision, read(DIARY_FILE), naming),
    [ANNOTATIONS_FILE]: extracts.map((extract) => ({
      ...wholeExtract,
      ...extract,
      code_ids: [codes[0]?.id],
    })),
    [CODEBOOK_FILE]: codes.map((code) => ({ ...wholeCode, ...code })),
    ...(workspace
      ? wholeWorkspace(study, WORKSPACES[workspace](method as AnalyticMethod), codes, naming)
      : { [IPA_FILE]: wholeThemes(read(IPA_FILE)) }),
  }
}

/** All entries are notes from a meeting, every other one about a passage. */
const broughtTo = (
  { meetings }: SupervisionFile,
  diary: readonly DiaryEntry[],
  extracts: readonly Annotation[],
): DiaryEntry[] =>
  diary.map((entry, index) => {
    const extract = extracts.find(({ transcript_id }) => transcript_id === entry.transcript_id)
    // Entries 0, 2, 4 and so on quote the first naming extract of their own interview. Without
    // such an extract they stay plain, like the odd ones.
    const quote = index % 2 === 0 && extract ? { text: extract.quote } : undefined
    return {
      ...entry,
      text: reflectionText(entry.text, quote),
      supervision: { meeting_id: meetings[0]?.id ?? '', part: 'notes' },
    }
  })

/** With a case of both interviews that isn't archived: only such a one is exported. */
const framework: FrameworkState = {
  ...wholeFramework,
  caseGroups: wholeFramework.caseGroups.map((one) => ({ ...one, archived: one.id !== 'both' })),
  comparisons: wholeFramework.comparisons.map((one) => ({ ...one, caseIds: [ANN.id, 'both'] })),
}

/**
 * Functions, because the analytic file depends on the method; the other two ignore it.
 */
const WORKSPACES: Record<WorkspaceName, (method: AnalyticMethod) => Record<string, object>> = {
  framework: () => ({ [FRAMEWORK_FILE]: framework }),
  reflexive: () => ({ [REFLEXIVE_FILE]: wholeReflexive }),
  analytic: (method) => ({ [ANALYTIC_FILE]: wholeAnalytic(method) }),
}

/** Points at the study's own interviews and codes, and at extracts in which somebody is named. */
function wholeWorkspace(
  { interviewIds: [ann = '', zoe = ''] }: MadeStudy,
  workspace: Record<string, object>,
  codes: readonly Code[],
  extracts: readonly Annotation[],
): Record<string, object> {
  const extractOf = (id: string) => extracts.find(({ transcript_id }) => transcript_id === id)
  // From the ids in the whole examples to those of this study. Where the study has no counterpart
  // the value is undefined, and the example's id stays.
  const ids = new Map([
    [ANN.id, ann],
    [ZOE.id, zoe],
    [ANN.extract, extractOf(ann)?.id],
    [ZOE.extract, extractOf(zoe)?.id],
    [SEA, codes[0]?.id],
  ])
  const text = JSON.stringify(workspace)
  // Replacing in the JSON text reaches ids at any depth, as values and as keys of objects. Only a
  // complete string between two quotes is exchanged, so a sentence that merely mentions an id is
  // left alone. The pattern also matches the colons and commas between strings, which the map
  // doesn't know and which therefore stay.
  return JSON.parse(text.replace(/(?<=")[^"]*(?=")/g, (part) => ids.get(part) ?? part))
}

const wholeThemes = ({ pets, gets }: IpaStore): IpaStore => ({
  pets: pets.map((pet) => ({ ...wholePersonalTheme, ...pet })),
  gets: gets.map((get) => ({ ...wholeGroupTheme, ...get })),
})

/**
 * An empty text gets its field's name first: empty notes become notes Ruth, while Tea becomes Tea
 * Ruth.
 */
const withName = <Value>(value: Value, name: string): Value =>
  eachText(value, (text, field) => `${text || field} ${name}`)
