import { textOf } from '../../shared/plain/textOf'
import { logFailure } from '../store/logFailure'
import { runWorkerOnce } from './runWorker'

interface AudioProbe {
  duration_seconds: number | null
  codec: string
  sample_rate: number | null
  channels: number | null
}

const EMPTY: AudioProbe = { duration_seconds: null, codec: '', sample_rate: null, channels: null }

/** Measures a recording. One that can't be measured is imported all the same. */
export async function probeAudio(path: string): Promise<AudioProbe> {
  try {
    const found = await runWorkerOnce('probe_audio.py', ['--input', path])
    return {
      duration_seconds: numberOrNull(found.duration_seconds),
      codec: textOf(found.codec),
      sample_rate: numberOrNull(found.sample_rate),
      channels: numberOrNull(found.channels),
    }
  } catch (error) {
    logFailure('Could not measure a recording', error)
    return EMPTY
  }
}

const numberOrNull = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) ? value : null
