import { randomUUID } from 'node:crypto'
import { createReadStream, renameSync } from 'node:fs'
import { rm, stat } from 'node:fs/promises'
import { basename, extname, join, parse } from 'node:path'
import { has } from '../../shared/plain/has'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import { whileCopying } from '../projects/copyInProgress'
import { getDb } from '../store/database'
import { pipeToFile } from '../store/pipeToFile'
import { assertProject, ensureProjectDirs } from '../store/projects'
import { insertAudioFile } from '../store/recordings'
import { probeAudio } from './probeAudio'

export const AUDIO_EXTENSIONS = ['mp3', 'wav', 'm4a', 'mp4']

/** Copies a recording into the study and measures it. */
export async function importRecording(projectId: string, picked: string): Promise<AudioFileRow> {
  const extension = extname(picked).slice(1).toLowerCase()
  if (!has(AUDIO_EXTENSIONS, extension)) {
    throw new Error(`Unsupported file type ".${extension}". Please choose MP3, WAV, M4A or MP4.`)
  }
  const id = randomUUID()
  const original_filename = basename(picked)
  const stored_path = `audio/${id.slice(0, 8)}-${shortened(original_filename)}`
  const folder = ensureProjectDirs(projectId)
  const unfinished = join(folder, `audio/${id}.part`)
  try {
    await whileCopying(projectId, (signal) => copyFlushed(picked, unfinished, signal))
    // The copy is measured, since the recorder may be unplugged by now.
    const { size } = await stat(unfinished)
    const { duration_seconds, codec, sample_rate } = await probeAudio(unfinished)
    // The study may have been deleted while a long video was copied.
    assertProject(projectId)
    return getDb().transaction(() => {
      const recording = insertAudioFile({
        id,
        project_id: projectId,
        original_filename,
        stored_path,
        size_bytes: size,
        duration_seconds,
        format: codec ? `${extension} (${codec})` : extension,
        sample_rate,
        processed_path: null,
      })
      renameSync(unfinished, join(folder, stored_path))
      return recording
    })()
  } catch (error) {
    await rm(unfinished, { force: true })
    throw error
  }
}

/** File systems refuse names of more than 255 bytes, and with the id before it a long one would have them. */
function shortened(filename: string): string {
  const { name, ext } = parse(filename)
  let stem = name
  while (Buffer.byteLength(stem) > 230) stem = [...stem].slice(0, -1).join('')
  return stem + ext
}

/** On the disk before it is listed, since the researcher may empty the recorder right after. */
const copyFlushed = (from: string, to: string, signal: AbortSignal): Promise<void> =>
  pipeToFile(createReadStream(from, { highWaterMark: 2 ** 20 }), to, { flush: true, signal })
