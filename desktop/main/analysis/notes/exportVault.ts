import { mkdirSync } from 'node:fs'
import { cp } from 'node:fs/promises'
import { join } from 'node:path'
import { setImmediate } from 'node:timers/promises'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { ANALYSIS_FOLDERS } from '../../../shared/notes/analysisFolders'
import { dateInWords } from '../../../shared/plain/calendarDay'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import {
  anonymiseText,
  type ListedName,
  pseudonymsOutOfStep,
} from '../../../shared/pseudonyms/pseudonymise'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type {
  ProjectDetail,
  ProjectMeta,
  TranscriptMeta,
} from '../../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { exportFolderPath, labelWithNames } from '../../export/exportNames'
import { withShownTitles } from '../../export/interviewLabel'
import { pseudonymProblem } from '../../export/preparedTranscript'
import { refuseWithWay, toPseudonyms } from '../../requests/refuseWithWay'
import { analysisDir, ensureAnalysis } from '../../store/analysisFolder'
import { projectDetailForScreens } from '../../store/projectDetail'
import { listPseudonyms } from '../../store/pseudonyms'
import { loadTranscript } from '../../store/transcriptDocuments'
import { writeSafely } from '../../store/writeSafely'
import { exportTextFilter, type TextFilter } from '../coding/exportAnnotations'
import { pseudonymisedCopier } from './copyPseudonymised'
import { slugify } from './notes'

const CODEBOOK = 'codebook.md'

/**
 * Writes the notes and interviews of a study as a new folder of linked Markdown files, and answers its path. With
 * pseudonyms, no interview stands in it as spoken: beside its pseudonymised text, that would be the list of names.
 */
export async function exportVault(
  projectId: string,
  chosenFolder: string,
  options?: DataFileOptions | null,
): Promise<string> {
  const filter = exportTextFilter(projectId, options)
  ensureAnalysis(projectId)
  const project = projectDetailForScreens(projectId)
  const names = listPseudonyms(projectId)
  if (filter.pseudonymises) await refuseUnready(project, names)
  const slug = slugify(filter(project.title))
  const copyPseudonymised = pseudonymisedCopier(projectId, names)
  const vault = exportFolderPath(
    chosenFolder,
    labelWithNames(`${slug} vault`, filter.pseudonymises),
  )
  mkdirSync(vault)
  for (const name of [...ANALYSIS_FOLDERS, CODEBOOK]) {
    const [from, to] = [join(analysisDir(projectId), name), join(vault, name)]
    if (filter.pseudonymises) copyPseudonymised(from, to)
    else await cp(from, to, { recursive: true, filter: isWhole })
  }
  const transcripts = join(vault, 'transcripts')
  mkdirSync(transcripts)
  for (const interview of project.transcripts) {
    await writeInterview(transcripts, project, interview, { names, spoken: !filter.pseudonymises })
  }
  writeSafely(
    join(vault, indexName(slug)),
    indexNote(withShownTitles(project, filter.pseudonymises), filter),
  )
  return vault
}

/** Not what a write that was cut short left behind. */
const isWhole = (path: string) => !path.endsWith('.md.tmp')

/** Whoever counts on an interview doesn't look whether it was left out. */
async function refuseUnready(
  { id, transcripts }: ProjectDetail,
  names: readonly ListedName[],
): Promise<void> {
  for (const interview of transcripts) {
    await setImmediate()
    const document = loadIfReadable(id, interview.id)
    const problem = document && pseudonymProblem(document, names)
    if (!problem) continue
    refuseWithWay(`“${interviewTitle(interview.title)}”: ${problem}`, toPseudonyms(interview.id))
  }
}

/** Where upper and lower case are one, "Codebook.md" would be written over the copied codebook. */
const indexName = (slug: string): string =>
  `${slug}.md`.toLowerCase() === CODEBOOK ? `${slug} 2.md` : `${slug}.md`

/** A hundred interviews take seconds: others are answered after each step. */
async function writeInterview(
  folder: string,
  { title }: ProjectMeta,
  { id, project_id, audio_file_id }: TranscriptMeta,
  { names, spoken }: { names: readonly ListedName[]; spoken: boolean },
): Promise<void> {
  await setImmediate()
  const document = loadIfReadable(project_id, id)
  if (!document) return
  const path = join(folder, `transcript-${id.slice(0, 8)}`)
  const isTimed = audio_file_id !== null
  await setImmediate()
  if (spoken) {
    writeSafely(`${path}.md`, interviewNote(`${title}: transcript`, document.segments, isTimed))
  }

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

const indexNote = ({ title, transcripts }: ProjectDetail, filter: TextFilter): string =>
  [
    `# ${filter(title)}`,
    '',
    `- Interviews: ${transcripts.map(whoseInterview).map(filter).join(', ') || 'none'}`,
    `- Exported from Kelpwick on ${dateInWords()} (local-first; no pseudonym map included)`,
    '',
    '## Folders',
    '',
    '- [[codebook]]',
    ...[...ANALYSIS_FOLDERS, 'transcripts'].map((name) => `- ${name}/`),
    '',
  ].join('\n')
