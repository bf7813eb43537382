/*
 * Translates the keys of a written study into the ids of stored records. Codes are matched by name
 * and passages by their turn in the interview; whatever isn’t found is added. The result is three
 * lookup functions that throw on an unknown key, so a wrong reference stops the loading and leaves
 * no empty link.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { turnFinder } from '../../../shared/coding/turnFinder'
import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import {
  auditAdded,
  listAnnotations,
  newAnnotation,
  writeAnnotations,
} from '../../analysis/coding/annotations'
import { addCode, listCodes } from '../../analysis/coding/codes'
import { newExtract } from '../../analysis/coding/newExtract'
import { findByName } from '../../store/newName'
import { loadTranscript } from '../../store/transcriptDocuments'
import type { ChangingStudy } from '../../store/writeRecords'
import type { ExampleInterview, ExampleStudy } from './ExampleStudy'

const CODE_COLOURS = ['#7e9ab5', '#86a67c', '#cfa968', '#c08d84', '#9d8bae', '#a29e94']

/** What the keys of a manuscript stand for in the stored study. */
export interface ExampleMaterial {
  /** By person. */
  interview(person: string): string
  code(key: string): string
  passage(key: string): string
}

/**
 * Binds the kind of key and the map first, and returns the function that looks up a key. The kind
 * serves only the error message.
 */
export const lookUp =
  (what: string, ids: ReadonlyMap<string, string>) =>
  (key: string): string => {
    const id = ids.get(key)
    if (!id) throw new Error(`The fixture refers to an unknown ${what} “${key}”.`)
    return id
  }

/** Finds the study’s codes and coded passages again, and adds those that are missing. */
export function collectMaterial(
  project: ChangingStudy,
  study: ExampleStudy,
  interviews: readonly TranscriptMeta[],
): ExampleMaterial {
  const code = lookUp('code', addCodes(project, study))
  const pairs = study.interviews.map((written, index) => {
    const interview = interviews[index] as TranscriptMeta
    return {
      person: written.person,
      id: interview.id,
      passages: addPassages(project, interview, written, code),
    }
  })
  return {
    code,
    interview: lookUp('person', new Map(pairs.map(({ person, id }) => [person, id]))),
    passage: lookUp('passage', new Map(pairs.flatMap(({ passages }) => passages))),
  }
}

function addCodes(project: ChangingStudy, { codes }: ExampleStudy): Map<string, string> {
  const known = listCodes(project)
  // The colour follows the position in the study, whether or not earlier codes had to be added.
  // The seventh code would take the first colour again.
  const found = Object.entries(codes).map(([key, code], index): [string, string] => {
    const color = CODE_COLOURS[index % CODE_COLOURS.length] as string
    const { id } = findByName(known, code.name) ?? addCode(project, { ...code, color })
    return [key, id]
  })
  return new Map(found)
}

/** A passage that the researcher has made of an answer meanwhile takes the place of ours. */
function addPassages(
  project: ChangingStudy,
  interview: TranscriptMeta,
  { person, answers }: ExampleInterview,
  code: (key: string) => string,
): [key: string, id: string][] {
  const document = loadTranscript(project, interview.id)
  const findTurn = turnFinder(document.segments)
  const stored = listAnnotations(project)
  const known = stored.filter(({ transcript_id }) => transcript_id === interview.id)
  const added: Annotation[] = []
  const passages = answers.flatMap((written, index): [string, string][] => {
    const { answer, codes, memo = '', bank = false, uncertain = false } = written
    if (!codes) return []
    const key = `${person}-${index + 1}`
    const turn = findTurn({ line_number: 2 * (index + 1), quote: answer })
    const marked = turn ? known.filter((extract) => findTurn(extract) === turn) : []
    // An extract with exactly our wording wins over others in the same turn; failing that, the
    // first one serves.
    const found = marked.find(({ quote }) => quote === answer) ?? marked[0]
    if (found) return [[key, found.id]]
    const start = turn?.text.indexOf(answer) ?? -1
    // Thrown before any passage of this interview is written, though those of earlier interviews
    // may already be stored.
    if (!turn || start < 0) {
      throw new Error(
        `The passage ${key} no longer matches the interview with ${person}. Review that interview before adding the worked analysis.`,
      )
    }
    // One flag of the manuscript sets several here: “bank” also makes a write-up candidate, and
    // “uncertain” sets both checking flags.
    const extract = newAnnotation({
      ...newExtract(interview, document, turn, { start, end: start + answer.length }),
      code_ids: codes.map(code),
      memo,
      in_quote_bank: bank,
      flags: { writeup_candidate: bank, needs_checking: uncertain, uncertainty: uncertain },
    })
    added.push(extract)
    return [[key, extract.id]]
  })
  // The stored passages, those of other interviews too, go back together with the new ones in one
  // write. If all were found, nothing is written.
  if (added.length > 0) writeAnnotations(project, [...stored, ...added])
  for (const extract of added) auditAdded(project, extract)
  return passages
}
