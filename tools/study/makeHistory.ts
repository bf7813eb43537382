/*
 * Works a series of small edits into a finished study, so that it has a history. The edits take
 * turns between a transcript note, a favourite mark and a diary text, each on something picked by
 * chance. All go through `edit`, which alters the parsed file in memory and leaves only the
 * writing of the new text to the callback of `change`.
 */
import { change } from '../../desktop/main/store/change'
import { readProjectFile, writeProjectFile } from '../../desktop/main/store/projectFiles'
import type { Annotation } from '../../desktop/shared/coding/annotations'
import type { DiaryEntry } from '../../desktop/shared/records/diary'
import { ANNOTATIONS_FILE, DIARY_FILE } from '../../desktop/shared/study/analysisFileNames'
import type { TranscriptDocument } from '../../desktop/shared/transcript/transcriptDocument'
import type { Chance } from './chance'

/** Makes real changes, one after another, each of which can be undone. */
export function makeHistory(
  chance: Chance,
  projectId: string,
  interviewIds: readonly string[],
  steps: number,
): void {
  const changes = [
    () => {
      const file = `transcripts/${chance.pick(interviewIds)}.json`
      edit<TranscriptDocument>(projectId, 'Edit transcript notes', file, ({ segments }) => {
        chance.pick(segments).memo = 'Read this again beside the others.'
      })
    },
    () =>
      edit<Annotation[]>(projectId, 'Change marks', ANNOTATIONS_FILE, (extracts) => {
        // Without extracts nothing is marked, but `edit` still writes the file back.
        if (extracts.length) chance.pick(extracts).flags.favorite = true
      }),
    () =>
      edit<DiaryEntry[]>(projectId, 'Edit reflection', DIARY_FILE, (entries) => {
        chance.pick(entries).text += ' Still true a week later.'
      }),
  ]
  // With 5 steps there are two transcript notes, two marks and one reflection; 0 steps leave the
  // study alone.
  for (let step = 0; step < steps; step++) changes[step % changes.length]?.()
}

function edit<Content>(
  projectId: string,
  label: string,
  file: string,
  write: (content: Content) => void,
): void {
  const content = JSON.parse(readProjectFile(projectId, file) ?? 'null') as Content
  write(content)
  const text = JSON.stringify(content, null, 2)
  change(projectId, label, [file], () => writeProjectFile(projectId, file, text))
}
