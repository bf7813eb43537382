/*
 * Builds the wording that surrounds an example: its study context, its notes and its diary. The
 * disclaimer goes into the ethics notes and the opening note, so that a change to it reaches both.
 * The functions take a study and return new objects, and leave the study itself as it was.
 */
import { countOf } from '../../../shared/plain/countOf'
import type { StudyContext } from '../../../shared/records/studyContext'
import { joinLines } from '../joinLines'
import type { ExampleNote, ExampleStudy } from './ExampleStudy'
import { EXAMPLE_PACK_MARKER } from './examplePack'

/** Stands wherever somebody could take an invented study for a real one. */
export const DISCLAIMER = joinLines(`This study is a fictional worked example, made for exploring
  Kelpwick. All people, interviews and analysis in it are invented. You can edit everything: these are
  illustrations, neither research findings nor a definitive demonstration of a method. The study is
  text only and has no recording, so “00:00” stands for a time that isn’t available. Kelpwick doesn’t
  produce an analysis like this automatically.`)

/**
 * The study’s own context is spread first, so the four fields below replace any that it brings.
 * The sample is counted from the interviews, which keeps it right when one is added.
 */
export const contextOf = ({
  context,
  interviews,
}: ExampleStudy): Omit<StudyContext, 'updated_at'> =>
  joinLines({
    ...context,
    sample: `${countOf(interviews.length, 'invented account')}. Nobody was recruited and nothing was
      collected.`,
    inclusion_criteria: `Fictional adults who come to the workshop. Their number is no recommendation
      for the size of a sample.`,
    ethics_notes: `${DISCLAIMER} There are no real identities behind it, and so there is no list of
      pseudonyms.`,
    team_notes: `From the pack “${EXAMPLE_PACK_MARKER}”. The method was fixed when the study was
      created: a study is not converted from one method to another, and nothing in it was interpreted
      automatically.`,
  })

/**
 * Serves as the title of the first note and is quoted in the diary, so the two can’t drift apart.
 * It must stand above WAY_TO_START, which reads it while the module loads.
 */
const START = '00 Start here'

/** The first tells a newcomer where to look. */
export const notesOf = ({ name, start, notes }: ExampleStudy): ExampleNote[] => [
  { title: START, text: joinLines(startHere(name, start)) },
  ...notes,
]

/** The overview shows how the newest begins, which is where a newcomer looks first. */
export const diaryOf = ({ diary }: ExampleStudy): ExampleStudy['diary'] =>
  diary.map((entry, index) =>
    index === diary.length - 1 ? { ...entry, text: `${WAY_TO_START}\n\n${entry.text}` } : entry,
  )

/**
 * diaryOf puts this before the last entry only; an empty diary stays empty.
 */
const WAY_TO_START = `New here? The note “${START}” explains this example: open the analysis, then Tools, Earlier notes.`

/**
 * notesOf passes the finished text through joinLines, with the study’s own two parts already
 * inserted.
 */
const startHere = (name: string, { explore, orientation }: ExampleStudy['start']): string =>
  `# Start here: ${name}

${DISCLAIMER}

## Explore

${explore}

Behind the analysis: the research question, the aims and the researcher’s position are under **Study
  context**, and two reflections are in the **Reflexive diary**. These notes are under **Tools**,
  **Earlier notes**, and refer to one another in double brackets. Every quotation leads back to its
  place in the interview.

## Methodological orientation

${orientation}
`
