import { existsSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { SpeakerCounts } from '../../shared/jobs/transcription'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import { getAllSettings } from '../store/settings'
import { transcriptAbsolutePath } from '../store/transcriptDocuments'
import { type DiarisationResult, diarizationSummary } from './diarizationSummary'
import { installation } from './installation'
import type { Success } from './jobOutcome'
import { runWorker, type WorkerProgress } from './runWorker'

interface Interview {
  projectId: string
  transcriptId: string
  /** Absolute path of any copy of its recording. */
  audio: string
}

interface FoundSpeakers extends Success {
  /** By segment id, as people read them. */
  labels: Map<string, string>
}

/** Has the worker tell the voices of an interview apart. The interview itself stays as it is. */
export async function identifySpeakers(
  jobId: string,
  { projectId, transcriptId, audio }: Interview,
  counts: SpeakerCounts | null | undefined,
  onProgress: (progress: WorkerProgress) => void,
): Promise<FoundSpeakers> {
  const transcript = transcriptAbsolutePath(projectId, transcriptId)
  // Another job can be listening to the same interview.
  const labelledCopy = `${transcript}.${jobId.slice(0, 8)}.diarised.json`
  const isMock = getAllSettings().transcription_engine === 'mock'
  const result = await runWorker(
    { jobId, projectId },
    'diarize.py',
    [
      ...['--audio', audio],
      ...['--transcript', transcript],
      ...['--output', labelledCopy],
      ...['--engine', isMock ? 'mock' : 'sherpa'],
      ...['--model-dir', diarisationModelDir() ?? ''],
      ...speakerArgs(counts),
    ],
    onProgress,
  )
  const labels = takeLabels(labelledCopy)
  const found = result as unknown as DiarisationResult
  const outcome = found.single_speaker ? 'one-voice' : 'speakers-found'
  return { labels, message: diarizationSummary(found), outcome }
}

const speakerArgs = (counts: SpeakerCounts | null | undefined): string[] =>
  (['num_speakers', 'min_speakers', 'max_speakers'] as const).flatMap((name) => {
    const count = counts?.[name]
    return count ? [`--${name.replace('_', '-')}`, String(count)] : []
  })

/** The copy holds every word of the interview, so it never stays. */
function takeLabels(labelledCopy: string): Map<string, string> {
  try {
    const { segments } = JSON.parse(readFileSync(labelledCopy, 'utf8'))
    const labelOf = ({ id, speaker = '' }: Record<string, string>) => [id, readableSpeaker(speaker)]
    return new Map(segments.map(labelOf))
  } catch (error) {
    throw new Error('The speakers that were found could not be read.', { cause: error })
  } finally {
    rmSync(labelledCopy, { force: true })
  }
}

/** The folder of the speaker-identification model. */
export function diarisationModelDir(): string | undefined {
  const { packaged, applicationFolder, resourcesFolder } = installation()
  const ownFolders = packaged
    ? [join(resourcesFolder, 'diarisation-models')]
    : [
        join(applicationFolder, 'build-resources/diarisation-models'),
        '/Users/Shared/kw-models/diarisation',
      ]
  return [getAllSettings().diarisation_model_dir, ...ownFolders].find(
    (folder) =>
      folder &&
      ['segmentation.onnx', 'embedding.onnx'].every((name) => existsSync(join(folder, name))),
  ) as string | undefined
}
