/*
 * Fills the diary, the to-do list, the supervision notes and the study context from fixed
 * sentences. The ids and the choice of reflections come from the shared `Chance` and so repeat
 * from one run to the next, while the time stamps are read from the clock. The functions only
 * return records; `makeStudy` writes them to their files.
 */
import type { DiaryEntry } from '../../desktop/shared/records/diary'
import type { StudyContext } from '../../desktop/shared/records/studyContext'
import type { SupervisionFile } from '../../desktop/shared/records/supervision'
import type { Todo } from '../../desktop/shared/records/todos'
import type { Chance } from './chance'

/** What the researcher writes about their own work. */

const REFLECTIONS = [
  'I liked this person at once, and I should read the interview again on a day when I don’t.',
  'Three people now have mentioned kettles. Nobody was asked about kettles.',
  'I keep hearing my father in this one. Put it aside until next week.',
  'The question about money comes too early. Ask about the last day first.',
  'What looked like a theme in spring is only a word I am fond of.',
]

const TASKS = [
  'Read the first three interviews again, aloud',
  'Ask Dr Vale about the ethics form for the second round',
  'Write one page on luck',
]

const AGREED = ['Send two pages before the next meeting', 'Leave the codes alone for a week']

/**
 * Reads the clock once, so the two times of a new record are equal.
 */
const stamp = () => {
  const now = new Date().toISOString()
  return { created_at: now, updated_at: now }
}

/**
 * One entry for each interview, tied to it by `transcript_id`. The numbers in the titles follow
 * the order of the ids, which in `makeStudy` is that of the interviews' own numbers.
 */
export const makeDiary = (chance: Chance, interviewIds: readonly string[]): DiaryEntry[] =>
  interviewIds.map((transcript_id, index) => ({
    id: chance.uuid(),
    title: `After interview ${index + 1}`,
    text: chance.draw(REFLECTIONS),
    tags: [],
    transcript_id,
    links: [],
    ...stamp(),
  }))

/**
 * The first task is done and the others are open, so a study shows both states.
 */
export const makeTodos = (chance: Chance): Todo[] =>
  TASKS.map((text, index) => ({
    id: chance.uuid(),
    text,
    done: index === 0,
    created_at: stamp().created_at,
  }))

/**
 * Each meeting repeats the same two agreements, but under ids of their own, so ticking one off
 * can't be mistaken for the other meetings' copies.
 */
export const makeSupervision = (chance: Chance): SupervisionFile => ({
  version: 1,
  meetings: ['2025-03-04', '2025-05-13', '2025-09-09'].map((date) => ({
    id: chance.uuid(),
    date,
    time: '14:00',
    with: 'Dr Vale',
    discussed: [],
    agreed: AGREED.map((text, index) => ({
      id: chance.uuid(),
      text,
      done: index === 0,
      created_at: stamp().created_at,
    })),
    ...stamp(),
  })),
})

/**
 * Draws nothing from chance, so it can be called anywhere without changing what is made after it.
 */
export const makeStudyContext = (): StudyContext => ({
  research_question: 'How do people make sense of changing their work after fifty?',
  study_aims: 'To describe what the change is like from within, in ordinary days.',
  sample: 'People who left one line of work and began another, in small towns.',
  inclusion_criteria: 'Fifty or older at the time of the change; at least a year in the new work.',
  ethics_notes: 'Everybody here is made up.',
  target_outputs: '',
  team_notes: '',
  epistemology: '',
  positionality: 'I changed my own work at thirty-eight, and was glad of the money.',
  updated_at: stamp().updated_at,
})
