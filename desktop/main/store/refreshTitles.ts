import { join } from 'node:path'
import { ANALYSIS_FILES, analysisFileNames } from './analysisFiles'
import type { AnalysisFileName } from './analysisFolder'
import { projectDir } from './dataFolder'
import { listTranscripts } from './interviews'
import { readJson } from './jsonFiles'
import { withoutUndo, writeRecords } from './writeRecords'

export interface TitledRecord {
  transcript_id: string
  transcript_title: string
}

export const FILES_WITH_TITLES: readonly AnalysisFileName[] = analysisFileNames.filter(
  (file) => ANALYSIS_FILES[file].titles === 'in records',
)

/** For records that carry the title of their interview: each with the one that it has now. */
export function titledAsNow(projectId: string): (record: TitledRecord) => TitledRecord {
  const titles = new Map(listTranscripts(projectId).map(({ id, title }) => [id, title]))
  return (record) => {
    const transcript_title = titles.get(record.transcript_id) || record.transcript_title
    return transcript_title === record.transcript_title ? record : { ...record, transcript_title }
  }
}

export function refreshTitles(projectId: string): void {
  const titled = titledAsNow(projectId)
  for (const file of FILES_WITH_TITLES) {
    const records = readJson<TitledRecord[]>(join(projectDir(projectId), file), [])
    const changed = records.map(titled)
    if (changed.every((record, index) => record === records[index])) continue
    writeRecords(withoutUndo(projectId), file, changed)
  }
}
