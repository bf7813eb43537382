import { randomUUID } from 'node:crypto'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { SpeakerCounts } from '../../shared/jobs/transcription'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { getAllSettings } from '../store/settings'
import { transcriptAbsolutePath } from '../store/transcriptDocuments'
import type { HeardTurn, HeardTurns } from '../transcript/takeOverVoices'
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

export interface FoundSpeakers extends Pick<Success, 'outcome'> {
  /** With the speakers' labels as people read them. */
  heard: HeardTurns
  /** What there is to say of it, given the interview with these speakers. */
  tell: (interview: TranscriptDocument) => string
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
  const heard = takeVoices(labelledCopy)
  const found = result as unknown as DiarisationResult
  const outcome = found.single_speaker ? 'one-voice' : 'speakers-found'
  return { heard, outcome, tell: ({ segments }) => diarizationSummary(found, segments) }
}

const speakerArgs = (counts: SpeakerCounts | null | undefined): string[] =>
  (['num_speakers', 'min_speakers', 'max_speakers'] as const).flatMap((name) => {
    const count = counts?.[name]
    return count ? [`--${name.replace('_', '-')}`, String(count)] : []
  })

/** What the worker found in a turn; `voices` in the order in which they speak. */
interface LabelledTurn {
  id: string
  speaker?: string
  voices?: { speaker: string; start: number }[]
}

function takeVoices(labelledCopy: string): HeardTurns {
  try {
    const { segments } = JSON.parse(readFileSync(labelledCopy, 'utf8'))
    return new Map(segments.map((turn: LabelledTurn) => [turn.id, heardIn(turn)]))
  } catch (error) {
    throw new Error('The speakers that were found could not be read.', { cause: error })
  } finally {
    rmSync(labelledCopy, { force: true })
  }
}

const heardIn = ({ speaker = '', voices = [{ speaker, start: 0 }] }: LabelledTurn): HeardTurn => ({
  speaker: readableSpeaker(speaker),
  voices: voices.map(({ speaker, start }) => ({
    ...{ id: randomUUID(), start },
    speaker: readableSpeaker(speaker),
  })),
})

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
