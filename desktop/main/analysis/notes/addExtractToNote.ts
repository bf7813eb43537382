import { knownTime } from '../../../shared/coding/knownTime'
import type { NoteExtract } from '../../../shared/notes/notes'
import { whoSays } from '../../../shared/speakers/whoSays'
import type { NamedInterview } from '../../../shared/study/projectRecords'
import { ensureAnalysis } from '../../store/analysisFolder'
import { readIfThere } from '../../store/jsonFiles'
import { getProjectDetail } from '../../store/projectDetail'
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
  const interview = getProjectDetail(projectId).transcripts.find(
    ({ json_path }) => json_path === extract.source,
  )
  const block = extractBlock(extract, interview)
  writeNote(projectId, relPath, `${text.trimEnd()}\n${block}`)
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

function extractBlock(extract: NoteExtract, interview: NamedInterview | undefined): string {
  const { line_number, speaker, source } = extract
  const time = knownTime(interview, extract.timestamp)
  return [
    '',
    `### Extract: ${whoSays(extract, interview)}, L${line_number}${time && ` [${time}]`}`,
    '',
    ...extract.text
      .trim()
      .split('\n')
      .map((line) => `> ${line}`),
    '',
    `- Speaker: ${speaker}`,
    `- Participant: ${interview?.participant || 'not set'}`,
    `- Line ${line_number}${time && ` · ${time}`}`,
    `- Source: ${source}`,
    '',
    '---',
    '',
  ].join('\n')
}
