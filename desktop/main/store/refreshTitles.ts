/*
 * Brings the interview titles that are copied into analysis files up to date after a rename.
 * Records are matched by transcript id, whereas the framework is searched for the earlier titles
 * that earlierTitles gives. Both ways hand back the very same value when nothing changes, and
 * refreshTitles relies on that to leave such files unwritten.
 */
import { join } from 'node:path'
import { isDeepStrictEqual } from 'node:util'
import type { FrameworkState } from '../../shared/framework/frameworkState'
import { renameCase } from '../../shared/framework/renameCase'
import { FRAMEWORK_FILE } from '../../shared/study/analysisFileNames'
import { ANALYSIS_FILES, analysisFileNames } from './analysisFiles'
import { projectDir } from './dataFolder'
import { earlierTitles } from './earlierTitles'
import { listTranscripts } from './interviews'
import { readJson } from './jsonFiles'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { withNewRevision } from './withoutInterview'
import { withoutUndo, writeRecords } from './writeRecords'

export interface TitledRecord {
  transcript_id: string
  transcript_title: string
}

const filesWith = (titles: 'in records' | 'in writing') =>
  analysisFileNames.filter((file) => ANALYSIS_FILES[file].titles === titles)

const FILES_OF_RECORDS = filesWith('in records')
export const FILES_WITH_TITLES = [...FILES_OF_RECORDS, ...filesWith('in writing')]

/** For records that carry the title of their interview: each with the one that it has now. */
export function titledAsNow(projectId: string): (record: TitledRecord) => TitledRecord {
  // The titles are read once, so the function answered here doesn't see a later rename. Get a new
  // one for each pass.
  const titles = new Map(listTranscripts(projectId).map(({ id, title }) => [id, title]))
  return (record) => {
    // An interview that is no longer listed, or has an empty title, leaves the record with the
    // title it carries.
    const transcript_title = titles.get(record.transcript_id) || record.transcript_title
    return transcript_title === record.transcript_title ? record : { ...record, transcript_title }
  }
}

export function refreshTitles(projectId: string): void {
  const titled = titledAsNow(projectId)
  for (const file of FILES_OF_RECORDS) {
    const records = readJson<TitledRecord[]>(join(projectDir(projectId), file), [])
    const changed = records.map(titled)
    // Compares by identity, which works because titledAsNow copies a record only when its title
    // differs.
    if (changed.every((record, index) => record === records[index])) continue
    writeRecords(withoutUndo(projectId), file, changed)
  }
  const framework = readProjectFile(projectId, FRAMEWORK_FILE)
  // A missing framework stays as it is, equals itself below and is not written.
  const renamed = framework && frameworkAsNow(projectId, framework)
  if (renamed !== framework) {
    writeProjectFile(projectId, FRAMEWORK_FILE, renamed && withNewRevision(renamed))
  }
}

/** Interviews that were renamed a moment ago. */
export function newTitles(projectId: string) {
  const interviews = listTranscripts(projectId)
  return earlierTitles(projectId).flatMap(({ id, title: earlier }) => {
    const title = interviews.find((interview) => interview.id === id)?.title
    // Skips interviews that are gone and those whose title is again the earlier one.
    if (!title || title === earlier) return []
    // isShared tells that the earlier title is now also in use: when "Anna" became "Ben" and
    // another interview is called "Anna", a mention of "Anna" may mean either.
    return [{ id, earlier, title, isShared: interviews.some((other) => other.title === earlier) }]
  })
}

/** The text of a framework with the new titles of renamed interviews; itself where nothing changes, or where it can't be read. */
export function frameworkAsNow(projectId: string, text: string): string {
  // Looks for the title as JSON spells it, without the outer quotes: Say "hi" stands in the text
  // as Say \"hi\". This spares parsing when no earlier title occurs.
  const renamed = newTitles(projectId).filter(({ earlier }) =>
    text.includes(JSON.stringify(earlier).slice(1, -1)),
  )
  if (renamed.length === 0) return text
  try {
    const state: FrameworkState = JSON.parse(text)
    // Each rename works on the result of the one before, so their order can matter.
    const changed = renamed.reduce(renameCase, state)
    // A title may occur in the text without being renamed. The original text is then returned,
    // since new formatting alone would look like a change to the caller.
    return isDeepStrictEqual(changed, state) ? text : JSON.stringify(changed, null, 2)
  } catch {
    return text
  }
}
