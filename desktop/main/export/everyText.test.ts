/*
 * Finds out which stored texts of a study's analysis reach none of its documents. Each text is
 * marked with the path of its field, the marked file is written back, and the documents read from
 * it are searched for the marks. What is missing must equal a list of fields known to stay, so a
 * test fails both when a field drops out of the documents and when a listed one begins to show.
 */
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { StudyDocumentRequest } from '../../shared/paper/paper'
import type { MethodsWith, WorkspaceName } from '../../shared/studio/workspaceOf'
import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  type AnalysisFileName,
  FRAMEWORK_FILE,
  IPA_FILE,
  REFLEXIVE_FILE,
} from '../../shared/study/analysisFileNames'
import type { MethodType } from '../../shared/study/methodTypes'
import { eachText } from '../../testing/eachText'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { makeWholeStudy } from '../../testing/wholeStudy'
import { projectDir } from '../store/dataFolder'
import { readJson, writeJson } from '../store/jsonFiles'
import { studySource } from './studySource'

temporaryDataFolder()

interface Written {
  file: AnalysisFileName
  documents: readonly StudyDocumentRequest[]
  /** What the method doesn't use, or the researcher writes for nobody else. */
  stays: readonly string[]
}

/**
 * Spread into the lists below at the place where these fields turn up, since `toEqual` compares
 * arrays in order.
 */
const READING_NOTES = ['text', 'observations.text']

const analytic = { file: ANALYTIC_FILE, documents: [{ kind: 'method-analysis' }] } as const

/**
 * Fields in `stays` stand in the order in which they are first met in the stored file. A new field
 * that no document shows has to be added at its place, or the test of its method fails.
 */
const WRITTEN: Record<MethodsWith<WorkspaceName> | 'ipa', Written> = {
  ipa: {
    file: IPA_FILE,
    documents: [{ kind: 'findings' }, { kind: 'get-summary' }],
    stays: ['pets.participant_pseudonym', 'pets.memo'],
  },
  reflexive_ta: {
    file: REFLEXIVE_FILE,
    documents: [{ kind: 'reflexive', decisions: true }],
    stays: [
      ...['themes.memo', 'themes.scope', 'themes.review', 'themes.relations.label'],
      ...['relevance', 'induction', 'meaning', 'approach', 'assumptions', 'tools'],
      ...READING_NOTES,
    ],
  },
  framework: {
    file: FRAMEWORK_FILE,
    documents: [{ kind: 'framework' }],
    stays: ['reviewReason', ...READING_NOTES],
  },
  grounded_theory: {
    ...analytic,
    stays: [...READING_NOTES, 'categories.inclusion', 'categories.exclusion', 'categories.memo'],
  },
  narrative: { ...analytic, stays: [...READING_NOTES, 'sampling'] },
  content_analysis: {
    ...analytic,
    stays: [
      ...READING_NOTES,
      ...['sampling', 'categories.properties', 'categories.dimensions', 'categories.memo'],
    ],
  },
}

/** Personal and group themes find each other by name. */
const LEADS_ON = /(?:name|names|get)$/

for (const [method, { file, documents, stays }] of Object.entries(WRITTEN)) {
  test(`all that is written in a study of ${method} leaves with its documents, but for what is known to stay`, async () => {
    expect(await stayingOf(method as MethodType, file, documents)).toEqual(stays)
  })
}

test('all that is written on a passage leaves with the saved quotations or the findings', async () => {
  const documents = [{ kind: 'quotebank' }, { kind: 'findings' }] as const
  // Copied from the interview.
  const stays = ['.participant_pseudonym']
  expect(await stayingOf('ipa', ANNOTATIONS_FILE, documents)).toEqual(stays)
})

/** Marks each text of a stored file, and answers the fields whose marks are in none of the documents. */
async function stayingOf(
  method: MethodType,
  file: AnalysisFileName,
  documents: readonly StudyDocumentRequest[],
): Promise<string[]> {
  const id = makeWholeStudy(method)
  const path = join(projectDir(id), file)
  const fields = new Set<string>()
  const marked = eachText(readJson<object>(path, {}), (text, field) => {
    // Such a field keeps its text and isn't noted in `fields`, so it can't be reported as staying.
    if (LEADS_ON.test(field)) return text
    fields.add(field)
    // The brackets keep one path from passing for another: `<text>` isn't found in
    // `<observations.text>`.
    return `${text} <${field}>`
  })
  writeJson(path, marked)
  const sources = documents.map((document) => studySource(id, document, false).read())
  const text = JSON.stringify(await Promise.all(sources))
  // A mark names the field and not the item, so one shown text is enough for a field that many
  // items have. If no text were met at all, the answer would be `[]`, which fails too, as none of
  // the lists is empty.
  return [...fields].filter((field) => !text.includes(`<${field}>`))
}
