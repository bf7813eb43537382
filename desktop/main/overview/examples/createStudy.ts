/*
 * Turns a written example into a stored project. The project row comes first, and inside the
 * callback the context, interviews, codes and passages, notes, diary and workspace are filled in.
 * The order carries data: coding needs the stored interviews, while the diary and the workspace
 * need the ids that coding returns.
 */
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { createNote, writeNote } from '../../analysis/notes/notes'
import { addDiaryEntry } from '../../analysis/records/diary'
import { setStudyContext } from '../../analysis/records/studyContext'
import { setTranscriptColor } from '../../store/interviews'
import type { ChangingStudy } from '../../store/writeRecords'
import { createFilledProject } from '../createFilledProject'
import { addWrittenInterview, writtenDocument } from '../writtenInterview'
import type { ExampleInterview, ExampleStudy } from './ExampleStudy'
import { collectMaterial } from './exampleMaterial'
import { examplePackTag } from './examplePack'
import { contextOf, DISCLAIMER, diaryOf, notesOf } from './exampleWords'
import { loadWorkspace } from './loadWorkspace'

/**
 * Interviews take these by position and start again after the third, so a fourth would share the
 * first colour.
 */
const SOURCE_COLOURS = ['#7e9ab5', '#cfa968', '#9d8bae']

export const studyTitle = ({ name }: ExampleStudy): string => `EXAMPLE | ${name}`

/** Finds an interview again too. */
export const interviewTitle = (person: string): string => `${person} | fictional interview`

export function createStudy(study: ExampleStudy): void {
  // The tag closes the description: for the framework study it reads “[Kelpwick fictional method
  // examples v1:framework]”.
  const row = {
    title: studyTitle(study),
    researcher_name: 'Fictional example',
    study_title: 'Participation in a community repair workshop',
    method_type: study.method,
    description: `${DISCLAIMER} ${examplePackTag(study.method)}`,
  }
  createFilledProject(row, (project) => {
    setStudyContext(project, contextOf(study))
    const interviews = study.interviews.map((interview, index) =>
      createInterview(project, interview, index),
    )
    // Pairs written and stored interviews by index, so the array above must keep the order of
    // study.interviews.
    const material = collectMaterial(project, study, interviews)
    writeNotes(project, study)
    // The person is taken out of the entry and replaced by a transcript id. An entry without a
    // person gets an empty id, and a name that isn’t among the interviews throws.
    for (const { person, ...entry } of diaryOf(study)) {
      const transcript_id = person ? material.interview(person) : ''
      const tags = ['fictional-example', 'method-reflection']
      addDiaryEntry(project, { ...entry, tags, transcript_id })
    }
    loadWorkspace(project, study, material)
  })
}

function createInterview(
  project: ChangingStudy,
  { person, answers }: ExampleInterview,
  index: number,
): TranscriptMeta {
  // Two turns for each answer, so answer n is turn 2n. addPassages counts on this when it looks
  // for the answer again.
  const turns = answers.flatMap(({ question, answer }) => [
    { speaker: 'Interviewer', text: question },
    { speaker: person, text: answer },
  ])
  const interview = addWrittenInterview(writtenDocument(project, person, turns), {
    title: interviewTitle(person),
    model_size: 'fictional-text-example',
  })
  setTranscriptColor(interview.id, SOURCE_COLOURS[index % SOURCE_COLOURS.length] as string)
  return interview
}

/** The first stands in place of the codebook too, which is the note that opens. */
function writeNotes(project: ChangingStudy, study: ExampleStudy): void {
  const notes = notesOf(study)
  // The first note is written twice, here and as a memo below.
  writeNote(project, 'codebook.md', notes[0]?.text)
  for (const { title, text } of notes) writeNote(project, createNote(project, 'memos', title), text)
}
