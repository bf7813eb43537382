import { readFile, stat, writeFile } from 'node:fs/promises'
import { extname, join } from 'node:path'
import type { Waveform } from '../../shared/jobs/transcription'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import { projectDir } from '../store/dataFolder'
import { isRecord, parseOrNull } from '../store/jsonFiles'
import { logFailure } from '../store/logFailure'
import { getAudioFile, recordingFile } from '../store/recordings'
import { readWavLevels, WAVEFORM_RATE } from './readWavLevels'

/** The form of the cache file; one of another version is written anew. */
const VERSION = 1

/** From the project folder. */
export const waveformCachePath = (recordingId: string): string =>
  `audio/${recordingId}.waveform.json`

/** Null when there is no WAV copy of the recording that can be read. */
export async function waveformFor(recording: AudioFileRow): Promise<Waveform | null> {
  try {
    const source = waveformSource(recording)
    return source ? await measuredOnce(recording, source) : null
  } catch (error) {
    logFailure('Could not read the waveform of a recording', error)
    return null
  }
}

const waveformSource = (recording: AudioFileRow): string | undefined =>
  [recordingFile(recording, 'processed_path'), recordingFile(recording, 'stored_path')].find(
    (path) => path && extname(path).toLowerCase() === '.wav',
  )

async function measuredOnce({ id, project_id }: AudioFileRow, source: string) {
  const cache = join(projectDir(project_id), waveformCachePath(id))
  const { size: sourceSize, mtimeMs: sourceMtimeMs } = await stat(source)
  const known = parseOrNull(await readFile(cache, 'utf8').catch(() => null))
  if (
    isRecord(known) &&
    known.version === VERSION &&
    known.sourceSize === sourceSize &&
    known.sourceMtimeMs === sourceMtimeMs &&
    typeof known.levels === 'string'
  ) {
    return { rate: known.rate, duration: known.duration, levels: known.levels } as Waveform
  }

  const found = await readWavLevels(source)
  if (!found) return null
  const levels = Buffer.from(found.levels).toString('base64')
  const waveform: Waveform = { rate: WAVEFORM_RATE, duration: found.duration, levels }
  const text = JSON.stringify({ version: VERSION, ...waveform, sourceSize, sourceMtimeMs })
  // Whoever deletes a recording while it is measured keeps nothing of it.
  if (!getAudioFile(id)) return null
  // Without the cache, the next request measures again.
  await writeFile(cache, text).catch(() => {})
  return waveform
}
