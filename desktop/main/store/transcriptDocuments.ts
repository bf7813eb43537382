import { closeSync, openSync, readSync } from 'node:fs'
import { textOf } from '../../shared/plain/textOf'
import { isFullyPseudonymised, pseudonymsOutOfStep } from '../../shared/pseudonyms/pseudonymise'
import { spokenWords } from '../../shared/speakers/spokenWords'
import { NOTHING_NOTED, type TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { completeRecords } from './completeRecords'
import { projectFile } from './dataFolder'
import { getTranscriptMeta, setTranscriptPseudonymised, touchTranscript } from './interviews'
import { isRecord, parseOrNull, readIfThere, writeJson } from './jsonFiles'
import { listPseudonyms } from './pseudonyms'
import { replaceSpeakers } from './speakers'

export function transcriptAbsolutePath(projectId: string, transcriptId: string): string {
  const interview = getTranscriptMeta(transcriptId)
  const path =
    interview?.project_id === projectId ? projectFile(projectId, interview.json_path) : undefined
  if (!path) throw new Error('Transcript not found.')
  return path
}

export const loadTranscript = (projectId: string, transcriptId: string): TranscriptDocument =>
  documentIn(transcriptText(projectId, transcriptId))

/** For whoever goes on without it: a file that can't be read has nothing to compare with, and names nobody. */
export function storedDocument(projectId: string, transcriptId: string): TranscriptDocument | null {
  try {
    return loadTranscript(projectId, transcriptId)
  } catch {
    return null
  }
}

let latest: { text: string; document: TranscriptDocument } | undefined

/** Parsed once for as long as its words stay the same, and shared, so that nobody may change it. */
export function sharedTranscript(
  projectId: string,
  transcriptId: string,
): Readonly<TranscriptDocument> {
  const text = transcriptText(projectId, transcriptId)
  if (latest?.text !== text) latest = { text, document: documentIn(text) }
  return latest.document
}

function transcriptText(projectId: string, transcriptId: string): string {
  const text = readIfThere(transcriptAbsolutePath(projectId, transcriptId))
  if (text === null) throw new Error('This interview could not be found on this Mac.')
  return text
}

function documentIn(text: string): TranscriptDocument {
  const document = parseDocument(text)
  if (!hasSegments(document)) {
    throw new Error('Transcript file is malformed (no segments array).')
  }
  completeRecords<unknown>(document, { 'segments.*': NOTHING_NOTED })
  return document
}

/** Bytes in which the names at the beginning of an interview's file have room. */
const HEAD = 4096

/** Who answers in an interview; empty when that can't be read. */
export const participantInFile = (projectId: string, transcriptId: string): string =>
  textOf(namesInFile(projectId, transcriptId).participant_pseudonym)

/** What an interview calls its study; nothing when that can't be read. */
export function studyTitleInFile(
  projectId: string,
  transcriptId: string,
): Partial<Pick<TranscriptDocument, 'project_title'>> {
  const { project_title } = namesInFile(projectId, transcriptId)
  return typeof project_title === 'string' ? { project_title } : {}
}

/** The names in an interview, without reading all that is said in it; empty when it can't be read. */
function namesInFile(projectId: string, transcriptId: string): Partial<TranscriptDocument> {
  try {
    const head = beginningOf(transcriptAbsolutePath(projectId, transcriptId), HEAD)
    const end = head.indexOf('"segments":')
    const document = end < 0 ? undefined : parseOrNull(`${head.slice(0, end)}"segments":[]}`)
    return isRecord(document) ? document : loadTranscript(projectId, transcriptId)
  } catch {
    return {}
  }
}

function beginningOf(path: string, length: number): string {
  const file = openSync(path, 'r')
  try {
    const bytes = Buffer.alloc(length)
    return bytes.toString('utf8', 0, readSync(file, bytes))
  } finally {
    closeSync(file)
  }
}

function parseDocument(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    throw new Error('This interview’s file is damaged and could not be read. It was left as it is.')
  }
}

const hasSegments = (document: unknown): document is TranscriptDocument =>
  isRecord(document) && Array.isArray(document.segments)

/** For what is about to be written over a researcher's words. */
export function assertDocument(document: unknown): asserts document is TranscriptDocument {
  if (hasSegments(document) && document.segments.every(isRecord)) return
  throw new Error('Invalid transcript document.')
}

/** Writes the words only: history and mirrors are the caller's. */
export function saveTranscript(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
): void {
  assertDocument(document)
  writeJson(transcriptAbsolutePath(projectId, transcriptId), document)
  touchTranscript(transcriptId)
}

/** Brings what the database says about an interview in line with its document. */
export function syncTranscriptMirrors(transcriptId: string, document: TranscriptDocument): void {
  replaceSpeakers(transcriptId, spokenWords(document.segments))
  const interview = getTranscriptMeta(transcriptId)
  const complete = isFullyPseudonymised(document)
  if (!interview || interview.pseudonymised === complete) return
  // A name added to the list since may still stand in a text that counts as complete.
  if (complete && pseudonymsOutOfStep(document, listPseudonyms(interview.project_id))) return
  setTranscriptPseudonymised(transcriptId, complete)
}
