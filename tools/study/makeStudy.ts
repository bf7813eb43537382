/*
 * Builds a whole study through the application's store: the project, its list of names, the
 * interviews, the analysis files and last a history of edits. One seeded `Chance` is shared by the
 * generators, so the order in which they draw from it decides the content, and a draw that is
 * added or moved changes what is made after it. Each interview is finished in memory before its
 * transcript is stored, and its extracts are handed back to be written together with those of the
 * others.
 */
import { randomUUID } from 'node:crypto'
import { join } from 'node:path'
import { ensureAnalysis } from '../../desktop/main/store/analysisFolder'
import { projectDir } from '../../desktop/main/store/dataFolder'
import {
  insertTranscript,
  markTranscriptDiarized,
  markTranscriptPseudonymised,
} from '../../desktop/main/store/interviews'
import { writeJson } from '../../desktop/main/store/jsonFiles'
import { createProject } from '../../desktop/main/store/projects'
import { addPseudonym } from '../../desktop/main/store/pseudonyms'
import { replaceSpeakers } from '../../desktop/main/store/speakers'
import { saveTranscript } from '../../desktop/main/store/transcriptDocuments'
import type { Annotation } from '../../desktop/shared/coding/annotations'
import type { Code } from '../../desktop/shared/coding/codes'
import { byId } from '../../desktop/shared/plain/byId'
import { DEFAULT_TODO_PREFS } from '../../desktop/shared/records/todos'
import { spokenWords } from '../../desktop/shared/speakers/spokenWords'
import {
  ANNOTATIONS_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  IPA_FILE,
  STUDY_CONTEXT_FILE,
  SUPERVISION_FILE,
  THEMES_FILE,
  TODOS_FILE,
} from '../../desktop/shared/study/analysisFileNames'
import { type MethodType, methodShowsIpaTools } from '../../desktop/shared/study/methodTypes'
import type { ProjectMeta } from '../../desktop/shared/study/projectRecords'
import type { TranscriptDocument } from '../../desktop/shared/transcript/transcriptDocument'
import { Chance } from './chance'
import { makeCodes, makeThemes } from './codebook'
import { CODING_KINDS, IPA_KINDS, makeExtracts, mirrorNotes } from './extracts'
import { heardAs, type Label, UNNAMED } from './heardAs'
import { makeTurns, type Turn } from './interview'
import { makeIpaThemes } from './ipaThemes'
import { makeHistory } from './makeHistory'
import { listOfNames, MOST_PEOPLE, type Person, personNumber } from './people'
import { makeRecording } from './recordings'
import { makeDiary, makeStudyContext, makeSupervision, makeTodos } from './researcher'
import type { Topic } from './topics'
import { type Material, makeWorkspace } from './workspaces'

/**
 * A field that is left out takes its default in `makeStudy`, so an empty object asks for 100
 * interviews of 450 turns, with 5,000 extracts and 80 steps.
 */
export interface StudySize {
  /** A hundred at most: each is with somebody else. */
  interviews?: number
  /** By default as many as are said in 90 minutes. */
  turns?: number
  /**
   * For the whole study, not for each interview. The default is 50 times the number of interviews,
   * so 4 interviews share 200.
   */
  extracts?: number
  /** Changes that can be undone. */
  steps?: number
  /**
   * Also decides which kinds of extracts are made and which analysis files are written; `ipa` by
   * default.
   */
  method?: MethodType
  /** Otherwise the interviews are as if their recordings had been deleted since. */
  recordings?: boolean
}

export interface MadeStudy {
  projectId: string
  interviewIds: string[]
}

/**
 * Makes a study in the open database, by default a large one. What people say and what was made of
 * it is the same each time; the times and the ids of studies, interviews and recordings are not.
 */
export function makeStudy({
  interviews = 100,
  turns = 450,
  extracts = 50 * interviews,
  steps = 80,
  method = 'ipa',
  recordings = false,
}: StudySize = {}): MadeStudy {
  // Past the end of the list `personNumber` starts again with the first person, and two interviews
  // would be with the same one.
  if (interviews > MOST_PEOPLE) throw new Error(`There are only ${MOST_PEOPLE} people to ask.`)
  const chance = new Chance(1)
  const people = Array.from({ length: interviews }, (_, index) => personNumber(index))
  const project = createProject({
    title: 'Second starts',
    study_title: 'Second starts: changing work after fifty',
    method_type: method,
  })
  for (const name of listOfNames(people)) addPseudonym(project.id, name)

  const codes = makeCodes(chance)
  // Running totals, rounded down, share out the extracts without losing any: 10 extracts over 4
  // interviews give the totals 0, 2, 5, 7 and 10, so the interviews get 2, 3, 2 and 3.
  const extractsBefore = (index: number) => Math.floor((index * extracts) / interviews)
  const made = people.map((person, index) => {
    const count = extractsBefore(index + 1) - extractsBefore(index)
    const each = { turns, extracts: count, recordings }
    return makeInterview({ chance, project, codes, ...each }, person, index + 1)
  })
  const interviewIds = made.map(({ id }) => id)
  const extractsMade = made.flatMap((interview) => interview.extracts)
  writeRecords(project, { chance, interviewIds, codes, extracts: extractsMade })
  // Comes last, since the edits read the transcripts and analysis files from the project and need
  // them to be there.
  makeHistory(chance, project.id, interviewIds, steps)
  return { projectId: project.id, interviewIds }
}

/** The analysis folder: one file for each kind of record. */
function writeRecords({ id, method_type }: ProjectMeta, material: Material): void {
  const { chance, interviewIds, codes, extracts } = material
  // A workspace gets only extracts with at least one code, while the annotations file keeps them
  // all.
  const coded = extracts.filter(({ code_ids }) => code_ids.length > 0)
  // The entries are evaluated from top to bottom, so their order is also the order of the draws.
  // The conditional spread adds no key for a method without IPA tools, and `makeWorkspace` gives
  // an empty object for one without a workspace.
  const records = {
    [ANNOTATIONS_FILE]: extracts,
    [CODEBOOK_FILE]: [...codes.values()].flat(),
    [THEMES_FILE]: makeThemes(chance),
    [DIARY_FILE]: makeDiary(chance, interviewIds),
    [TODOS_FILE]: { items: makeTodos(chance), ...DEFAULT_TODO_PREFS },
    [SUPERVISION_FILE]: makeSupervision(chance),
    [STUDY_CONTEXT_FILE]: makeStudyContext(),
    ...(methodShowsIpaTools(method_type) && { [IPA_FILE]: makeIpaThemes(chance, extracts) }),
    ...makeWorkspace(method_type, { ...material, extracts: coded }),
  }
  ensureAnalysis(id)
  for (const [name, content] of Object.entries(records)) {
    writeJson(join(projectDir(id), name), content)
  }
}

interface InterviewOf {
  chance: Chance
  project: ProjectMeta
  codes: ReadonlyMap<Topic, readonly Code[]>
  turns: number
  /**
   * The share of this interview alone, unlike the total in `StudySize`.
   */
  extracts: number
  recordings: boolean
}

/**
 * Makes one interview and stores its transcript and speakers. The extracts aren't saved here: they
 * go back to `makeStudy`, which collects them for one shared file.
 */
function makeInterview(study: InterviewOf, person: Person, number: number) {
  const { chance, project, codes } = study
  const id = randomUUID()
  // `number` counts from 1 for titles and file names, but here the count starts at 0. Without a
  // result the turns keep their speakers and the participant goes by their pseudonym.
  const heard = heardAs(number - 1, person)
  const participant_pseudonym = heard ? UNNAMED : person.name.pseudonym
  const title = `Interview ${String(number).padStart(2, '0')}`
  const json_path = `transcripts/${id}.json`
  // `makeHistory` builds this same path from the interview's id, so the two have to change
  // together.
  const turns = makeTurns(chance, person, study.turns)
  const place = {
    project_id: project.id,
    transcript_id: id,
    transcript_title: title,
    participant_pseudonym,
    source: json_path,
  }
  const kinds = methodShowsIpaTools(project.method_type) ? IPA_KINDS : CODING_KINDS
  const extracts: Annotation[] = makeExtracts(chance, turns, place, codes, kinds, study.extracts)
  mirrorNotes(turns, extracts)
  // Needs the extracts to exist already, because turns and extracts must name the same speaker.
  if (heard) labelTurns(turns, extracts, heard)
  const audio = `interview-${number}.wav`
  const recording = study.recordings ? makeRecording(project.id, audio, turns) : undefined
  // Without a recording the document still names an audio file, with a path of the same form,
  // while the row below refers to none.
  const document: TranscriptDocument = {
    project_id: project.id,
    project_title: project.title,
    participant_pseudonym,
    audio_file: recording?.stored_path ?? `audio/${id.slice(0, 8)}-${audio}`,
    segments: turns.map(({ segment }) => segment),
  }
  const row = { id, project_id: project.id, json_path, title }
  // The row goes in before the calls below, which know the interview by its id.
  insertTranscript({
    ...row,
    audio_file_id: recording?.id ?? null,
    language: 'en',
    model_size: 'whisper-small-int8',
  })
  saveTranscript(project.id, id, document)
  // By hand: the application would first compare every word with the list of names.
  replaceSpeakers(id, spokenWords(document.segments))
  markTranscriptDiarized(id)
  markTranscriptPseudonymised(id)
  return { id, extracts }
}

/** Gives turns other speakers. Their extracts follow, as they do in the application. */
function labelTurns(turns: readonly Turn[], extracts: readonly Annotation[], label: Label): void {
  const segments = byId(turns.map(({ segment }) => segment))
  for (const segment of segments.values()) {
    const { real_value, pseudonym } = label(segment)
    Object.assign(segment, { speaker: real_value, anonymised_speaker: pseudonym })
  }
  for (const extract of extracts) {
    // An extract whose turn isn't among these keeps the speaker it had.
    extract.speaker = segments.get(extract.segment_id ?? '')?.speaker ?? extract.speaker
  }
}
