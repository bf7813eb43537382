import type { NoteExtract } from '../../../shared/notes/notes'
import { ensureAnalysis } from '../../store/analysisFolder'
import { readIfThere } from '../../store/jsonFiles'
import { noteNamed, notePath, slugify, writeNote } from './notes'

/** Adds a quoted passage to the note of that title, which is made when there is none. */
export function addExtractToNote(projectId: string, extract: NoteExtract): string {
  ensureAnalysis(projectId)
  const title = extract.note_title.trim()
  if (!title) throw new Error('Choose or name a note for the extract.')
  if (!extract.text.trim()) throw new Error('The extract text is empty.')
  const relPath = noteNamed(projectId, extract.folder, title, (path) => {
    const text = readIfThere(path)
    return text === null || isNoteOf(title, text)
  })
  const text = readIfThere(notePath(projectId, relPath)) ?? `# ${title}\n`
  writeNote(projectId, relPath, `${text.trimEnd()}\n${extractBlock(extract)}`)
  return relPath
}

/**
 * "Café" and "Cafà" give one file name, and a passage must not end up under another theme. Where the
 * name says all of the title, the researcher may have worded the heading differently.
 */
function isNoteOf(title: string, text: string): boolean {
  const [firstLine = ''] = text.split('\n', 1)
  const heading = firstLine.replace(/^#+/, '').trim()
  if (heading === title) return true
  const name = slugify(title)
  return name === title && slugify(heading) !== name
}

function extractBlock(extract: NoteExtract): string {
  const { participant_pseudonym: participant, line_number, timestamp, speaker, source } = extract
  return [
    '',
    `### Extract: ${participant || 'Participant'}, L${line_number} [${timestamp}]`,
    '',
    ...extract.text
      .trim()
      .split('\n')
      .map((line) => `> ${line}`),
    '',
    `- Speaker: ${speaker}`,
    `- Participant: ${participant || 'not set'}`,
    `- Line ${line_number} · ${timestamp}`,
    `- Source: ${source}`,
    '',
    '---',
    '',
  ].join('\n')
}
