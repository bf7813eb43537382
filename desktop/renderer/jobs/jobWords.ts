import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { JobKind, JobStatus } from '../../shared/study/jobRecords'

/** What the page can name: more than the main process starts today. */
export type KnownJobKind = JobKind | 'preprocess' | 'export'

export const JOB_KIND_LABELS: Record<KnownJobKind, string> = {
  preprocess: 'Converting audio',
  transcribe: 'Transcribing',
  diarize: 'Identifying speakers',
  export: 'Exporting',
}

/** The stages of speaker identification, alone or at the end of a transcription. */
const VOICES = ['loading_audio', 'diarizing', 'assigning']

const STAGES = new Map([
  ['writing_output', 'Nearly there.'],
  ...VOICES.map((stage) => [stage, 'Telling the voices apart.'] as const),
])
const TRANSCRIPTION_STAGES = new Map([
  ...STAGES,
  ['converting', 'Preparing the recording.'],
  ['transcribing', 'The words are coming in.'],
])

const TRANSCRIBED = /Transcribed (\d+):(\d\d) of (\d+):(\d\d)(?!\d)/

export const isWorking = (status: JobStatus): boolean => status === 'queued' || status === 'running'

interface Wait {
  kind: KnownJobKind
  status?: JobStatus
  stage?: string
  message?: string
}

export const tellsVoicesApart = ({ stage = '' }: Pick<Wait, 'stage'>): boolean =>
  VOICES.includes(stage)

/** Where a job has got to, in a few words. */
export function waitWords({ kind, status, stage = '', message = '' }: Wait): string {
  if (status === 'queued') return 'Waiting to start'
  if (kind !== 'transcribe' && kind !== 'diarize') return message
  const reached = kind === 'transcribe' && TRANSCRIBED.exec(message)
  if (reached) {
    const [, minutes, seconds, allMinutes, allSeconds] = reached.map(Number)
    return `${clock(minutes, seconds)} of ${clock(allMinutes, allSeconds)}`
  }
  const words = kind === 'transcribe' ? TRANSCRIPTION_STAGES : STAGES
  return words.get(stage) ?? 'Getting ready.'
}

interface EndedJob {
  kind: KnownJobKind
  label: string
  status: JobStatus
}

/** What has ended and how, in one or two parts. */
export function endedTitle({ kind, label, status }: EndedJob): string[] {
  const task = JOB_KIND_LABELS[kind]
  if (status === 'failed') return [`${task} failed`, label]
  const isDone = status === 'succeeded'
  if (isDone && kind === 'transcribe') return [`${label || 'An interview'}: first draft ready`]
  return [`${label ? `${task} ${label}` : task}: ${isDone ? 'done' : 'stopped'}`]
}

/** What came of a job, with its speakers called as in the interview. */
export const outcomeWords = (message = ''): string =>
  message.replace(/SPEAKER_\d+/g, (label) => readableSpeaker(label))

const clock = (minutes = 0, seconds = 0) => formatTimestamp(minutes * 60 + seconds)
