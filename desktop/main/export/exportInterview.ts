/*
 * Exports one interview by running a script of the worker on a copy of its transcript.
 * `exportInterview` checks the request, prepares the words, finds a free name, and enters the
 * export in the history once the file is written. `KINDS` decides which script runs and whether
 * pseudonyms are settled or left to the style. `runWriter` builds the arguments and looks after
 * the copy, and only documents for word processors take the further way through `withLook`.
 */
import { randomUUID } from 'node:crypto'
import { rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { OutputPathReply } from '../../bridge/replies'
import {
  DEFAULT_EXPORT_STYLE,
  type ExportOption,
  type ExportStyle,
} from '../../shared/export/exportStyle'
import { runWorkerOnce, type WorkerProgress, type WorkerResult } from '../jobs/runWorker'
import type { RequestContext } from '../requests/handlers'
import { reportExportProgress } from '../requests/pushes'
import { projectDir } from '../store/dataFolder'
import { recordExport } from '../store/exports'
import { ensureProjectDirs } from '../store/projects'
import { ownInterview } from '../transcript/ownInterview'
import { picturesByName } from './documentPictures'
import { withScratch } from './documentScratch'
import { exportFolderPath, exportPath } from './exportNames'
import { letWorkerWrite } from './letWorkerWrite'
import { type PreparedTranscript, preparedTranscript } from './preparedTranscript'
import {
  describeTranscript,
  type TranscriptSource,
  transcriptDocumentLabel,
} from './transcriptSource'
import { wordFontArgs, wordStyleArgs } from './wordArguments'

/**
 * How the worker writes one export option.
 */
interface Kind {
  script: string
  /** None for a folder. */
  extension?: 'docx' | 'csv'
  /**
   * Handed on as `--variant`, or left out of the arguments if there is none.
   */
  variant?: string
  /** Whether there are pseudonyms in it whatever the style says. */
  anonymised?: boolean
}

/**
 * Where `anonymised` is set, the style has no say: `clean_docx` keeps the real names even if the
 * style asks for pseudonyms, because `??` passes over `undefined` but not over `false`. The other
 * kinds follow the style.
 */
const KINDS: Record<ExportOption, Kind> = {
  clean_docx: { script: 'export_docx.py', extension: 'docx', variant: 'clean', anonymised: false },
  anonymised_docx: {
    ...{ script: 'export_docx.py', extension: 'docx', variant: 'anonymised' },
    anonymised: true,
  },
  ipa_docx: { script: 'export_docx.py', extension: 'docx', variant: 'ipa' },
  ipa_csv: { script: 'export_csv.py', extension: 'csv', variant: 'ipa_extended' },
  rta_csv: { script: 'export_csv.py', extension: 'csv', variant: 'reflexive_ta' },
  framework_csv: { script: 'export_csv.py', extension: 'csv', variant: 'framework' },
  obsidian: { script: 'export_markdown.py' },
}

/** Whether a document of this kind has pseudonyms. */
export const isAnonymised = (option: ExportOption, style?: Partial<ExportStyle> | null): boolean =>
  KINDS[option].anonymised ?? style?.anonymised === true

/** Writes one interview as a document, a table or a folder of notes into the study's folder of exports. */
export async function exportInterview(
  request: RequestContext,
  projectId: string,
  transcriptId: string,
  option: ExportOption,
  sent: Partial<ExportStyle> | null | undefined,
): Promise<OutputPathReply> {
  ownInterview(projectId, transcriptId)
  // The type doesn't hold at run time for what the page sends. `hasOwn` also refuses names that
  // every object inherits, such as `toString`, and has to come before `isAnonymised`, which reads
  // the entry.
  if (!Object.hasOwn(KINDS, option)) throw new Error(`Unknown export option "${option}".`)
  // `null` and `undefined` spread to nothing, which leaves the defaults. A key that is sent as
  // `undefined` does replace its default.
  const style = { ...DEFAULT_EXPORT_STYLE, ...sent }
  const anonymised = isAnonymised(option, style)
  // Comes before a name is chosen and the worker started, so an interview that is refused here
  // leaves no file.
  const prepared = preparedTranscript(projectId, transcriptId, anonymised, true)
  const source = describeTranscript(projectId, transcriptId, option, prepared)
  const output = freeOutput(projectId, transcriptId, option, anonymised)
  // The worker is given another path than `output`, which is the one for the history and the
  // reply.
  await letWorkerWrite(output, (nameless) =>
    runWriter({ projectId, option, style, prepared, source, output: nameless }, (progress) =>
      reportExportProgress(request, projectId, option, progress),
    ),
  )
  // Reached only if the writing didn't throw, so a failed export isn't counted.
  recordExport(projectId, { transcriptId, format: option, path: output, anonymised })
  return { output_path: output }
}

function freeOutput(
  projectId: string,
  transcriptId: string,
  option: ExportOption,
  anonymised: boolean,
): string {
  // Makes the folder again if somebody has removed it. The label depends on `anonymised` too,
  // since a title can itself be a name.
  const folder = join(ensureProjectDirs(projectId), 'exports')
  const label = transcriptDocumentLabel(projectId, transcriptId, option, anonymised)
  const { extension } = KINDS[option]
  return extension ? exportPath(folder, label, extension) : exportFolderPath(folder, label)
}

/**
 * What one run of the worker needs. `output` is the path that the worker is told, not the one that
 * the researcher gets.
 */
interface Run {
  projectId: string
  option: ExportOption
  style: ExportStyle
  prepared: PreparedTranscript
  source: TranscriptSource
  output: string
}

/** The interview lies beside its export, for the worker alone, until that is done or has failed. */
async function runWriter(run: Run, onProgress: (progress: WorkerProgress) => void) {
  const { projectId, option, prepared, output } = run
  const { script, extension } = KINDS[option]
  // The random part keeps exports that run at the same time from overwriting each other's copy.
  const transcript = join(projectDir(projectId), 'exports', `.export-${randomUUID()}.json`)
  try {
    // Within the `try`, so that a copy that was only half written is removed too.
    writeFileSync(transcript, JSON.stringify(prepared.document, null, 2))
    const start = (look: string[]) => {
      const files = ['--transcript', transcript, extension ? '--output' : '--output-dir', output]
      const args = [...files, ...contentArgs(run), ...look]
      return runWorkerOnce(script, args, { projectId, onProgress })
    }
    // The `await` is needed: without it, `finally` would remove the transcript while the worker
    // still has to read it.
    return extension === 'docx' ? await withLook(run, start) : await start([])
  } finally {
    // With `force`, a copy that was never written is no error, which would otherwise hide the one
    // that stopped the run.
    rmSync(transcript, { force: true })
  }
}

/**
 * Mostly says what to leave out, as the flags for numbers, times and speakers are negative. Times
 * need both the style and a source that has them: an interview without a recording gets
 * `--no-timestamps` even if the style includes them.
 */
function contentArgs({ option, style, prepared, source }: Run): string[] {
  const { variant } = KINDS[option]
  const when = (isOn: boolean, flag: string) => (isOn ? [flag] : [])
  return [
    ...(variant ? ['--variant', variant] : []),
    // Its variant says it already.
    ...when(prepared.names !== undefined && option !== 'anonymised_docx', '--anonymised'),
    ...when(!style.includeLineNumbers, '--no-line-numbers'),
    ...when(!style.includeTimestamps || !source.timed, '--no-timestamps'),
    ...when(!style.includeSpeakers, '--no-speakers'),
  ]
}

/** What only documents for word processors have: faces, pictures and a first page. */
const withLook = (
  { projectId, option, style, source }: Run,
  start: (look: string[]) => Promise<WorkerResult>,
) =>
  withScratch(projectId, (scratch) => {
    // Without pictures in the style, `undefined` goes on in their place, even if some were sent.
    const sent = style.includePictures ? style.pictures : undefined
    const about = source.describe(picturesByName(sent, source.people, scratch.picture))
    return start([
      ...(style.includeHighlights && option !== 'ipa_docx' ? ['--highlights'] : []),
      ...wordFontArgs(style),
      ...wordStyleArgs(style),
      ...['--document-json', scratch.describe(about)],
    ])
  })
