import { mkdirSync } from 'node:fs'
import { cp } from 'node:fs/promises'
import { join } from 'node:path'
import { setImmediate } from 'node:timers/promises'
import { ANALYSIS_FOLDERS } from '../../../shared/notes/analysisFolders'
import { dateInWords } from '../../../shared/plain/calendarDay'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import {
  anonymiseText,
  type ListedName,
  pseudonymsOutOfStep,
} from '../../../shared/pseudonyms/pseudonymise'
import type { ProjectMeta, TranscriptMeta } from '../../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { exportFolderPath } from '../../export/exportNames'
import { analysisDir, ensureAnalysis } from '../../store/analysisFolder'
import { projectDetailForScreens } from '../../store/projectDetail'
import { listPseudonyms } from '../../store/pseudonyms'
import { loadTranscript } from '../../store/transcriptDocuments'
import { writeSafely } from '../../store/writeSafely'
import { slugify } from './notes'

const CODEBOOK = 'codebook.md'

/** Writes the notes and interviews of a study as a new folder of linked Markdown files, and answers its path. */
export async function exportVault(projectId: string, chosenFolder: string): Promise<string> {
  ensureAnalysis(projectId)
  const project = projectDetailForScreens(projectId)
  const names = listPseudonyms(projectId)
  const slug = slugify(project.title)
  const vault = exportFolderPath(chosenFolder, `${slug} vault`)
  mkdirSync(vault)
  for (const name of [...ANALYSIS_FOLDERS, CODEBOOK]) {
    await cp(join(analysisDir(projectId), name), join(vault, name), {
      recursive: true,
      // What a write that was cut short left behind.
      filter: (path) => !path.endsWith('.md.tmp'),
    })
  }
  const transcripts = join(vault, 'transcripts')
  mkdirSync(transcripts)
  for (const interview of project.transcripts) {
    await writeInterview(transcripts, project, interview, names)
  }
  writeSafely(join(vault, indexName(slug)), indexNote(project))
  return vault
}

/** Where upper and lower case are one, "Codebook.md" would be written over the copied codebook. */
const indexName = (slug: string): string =>
  `${slug}.md`.toLowerCase() === CODEBOOK ? `${slug} 2.md` : `${slug}.md`

/** A hundred interviews take seconds: others are answered after each step. */
async function writeInterview(
  folder: string,
  { title }: ProjectMeta,
  { id, project_id, audio_file_id }: TranscriptMeta,
  names: readonly ListedName[],
): Promise<void> {
  await setImmediate()
  const document = loadIfReadable(project_id, id)
  if (!document) return
  const path = join(folder, `transcript-${id.slice(0, 8)}`)
  const isTimed = audio_file_id !== null
  await setImmediate()
  writeSafely(`${path}.md`, interviewNote(`${title}: transcript`, document.segments, isTimed))

  await setImmediate()
  // Made with an older list, the stored text can still hold a name.
  if (pseudonymsOutOfStep(document, names)) return
  const turns = document.segments.map((turn) => ({
    ...turn,
    speaker: turn.anonymised_speaker ?? anonymiseText(turn.speaker, names),
    text: turn.anonymised_text ?? '',
  }))
  const heading = `${anonymiseText(title, names)}: transcript with pseudonyms`
  writeSafely(`${path}-pseudonymised.md`, interviewNote(heading, turns, isTimed))
}

/** One that can't be read is left out, and the others are written all the same. */
function loadIfReadable(projectId: string, transcriptId: string): TranscriptDocument | undefined {
  try {
    return loadTranscript(projectId, transcriptId)
  } catch {
    return undefined
  }
}

type Turn = Pick<TranscriptSegment, 'speaker' | 'start' | 'line_number' | 'text'>

function interviewNote(heading: string, turns: readonly Turn[], isTimed: boolean): string {
  const paragraphs = turns.map(({ speaker, start, line_number, text }) => {
    // Without the backslashes a vault would read a link.
    const time = isTimed ? ` \\[${formatTimestamp(start)}\\]` : ''
    return `**${speaker}**${time} (L${line_number}): ${text}`
  })
  return `# ${heading}\n\n${paragraphs.join('\n\n')}\n`
}

const indexNote = ({ title, participant_pseudonym }: ProjectMeta): string =>
  [
    `# ${title}`,
    '',
    `- Participant: ${participant_pseudonym || 'not set'}`,
    `- Exported from Kelpwick on ${dateInWords()} (local-first; no pseudonym map included)`,
    '',
    '## Folders',
    '',
    '- [[codebook]]',
    ...[...ANALYSIS_FOLDERS, 'transcripts'].map((name) => `- ${name}/`),
    '',
  ].join('\n')
