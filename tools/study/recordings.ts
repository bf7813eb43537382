/*
 * Writes a WAV file for an interview into the project's folder and registers it with the store.
 * The end of the last turn decides its length, and from that follow the size in the header and the
 * size in the database. Only the header and the humming start are written out; the file is then
 * stretched to its full size.
 */
import { randomUUID } from 'node:crypto'
import { closeSync, ftruncateSync, openSync, writeSync } from 'node:fs'
import { join } from 'node:path'
import { projectDir } from '../../desktop/main/store/dataFolder'
import { insertAudioFile } from '../../desktop/main/store/recordings'
import type { AudioFileRow } from '../../desktop/shared/study/projectRecords'
import { INTERVIEWER, type Turn } from './interview'

const RATE = 16_000
const HEADER = 44
/** The rest is silence that takes no room on the disk. */
const AUDIBLE_SECONDS = 60

/** A WAV as long as the interview, with a hum for each word of its first minute. */
export function makeRecording(
  projectId: string,
  name: string,
  turns: readonly Pick<Turn, 'segment'>[],
): AudioFileRow {
  const id = randomUUID()
  // Leaves at least a second after the last turn: an end at 59.2 gives 61 seconds, and so
  // 1,952,044 bytes. Without turns it is 1 second.
  const duration_seconds = Math.ceil(turns.at(-1)?.segment.end ?? 0) + 1
  const size_bytes = HEADER + duration_seconds * RATE * 2
  const stored_path = `audio/${id.slice(0, 8)}-${name}`
  const file = openSync(join(projectDir(projectId), stored_path), 'w')
  writeSync(file, header(size_bytes - HEADER))
  writeSync(file, hum(turns, Math.min(duration_seconds, AUDIBLE_SECONDS)))
  // The added bytes read as zeros, which is silence in signed 16-bit samples.
  ftruncateSync(file, size_bytes)
  closeSync(file)
  return insertAudioFile({
    id,
    project_id: projectId,
    original_filename: name,
    stored_path,
    size_bytes,
    duration_seconds,
    format: 'wav (pcm_s16le)',
    sample_rate: RATE,
    processed_path: null,
  })
}

/** One channel of 16-bit samples. */
function header(dataBytes: number): Buffer {
  const bytes = Buffer.alloc(HEADER)
  bytes.write('RIFF', 0)
  // The size in a RIFF header leaves out its own first 8 bytes.
  bytes.writeUInt32LE(HEADER - 8 + dataBytes, 4)
  bytes.write('WAVEfmt ', 8)
  bytes.writeUInt32LE(16, 16)
  bytes.writeUInt16LE(1, 20)
  bytes.writeUInt16LE(1, 22)
  bytes.writeUInt32LE(RATE, 24)
  bytes.writeUInt32LE(RATE * 2, 28)
  bytes.writeUInt16LE(2, 32)
  bytes.writeUInt16LE(16, 34)
  bytes.write('data', 36)
  bytes.writeUInt32LE(dataBytes, 40)
  return bytes
}

function hum(turns: readonly Pick<Turn, 'segment'>[], seconds: number): Int16Array {
  const samples = new Int16Array(seconds * RATE)
  for (const { segment } of turns) {
    // Relies on the turns being in order of time, as the first one past the audible part ends the
    // loop.
    if (segment.start >= seconds) break
    const pitch = segment.speaker === INTERVIEWER ? 210 : 140
    for (const { start, end } of segment.words ?? []) {
      for (let at = Math.round(start * RATE); at < end * RATE && at < samples.length; at++) {
        // Half a sine wave over the word: 0 at its start, 1 in the middle and 0 again at its end,
        // so no hum sets in abruptly.
        const rising = Math.sin((Math.PI * (at / RATE - start)) / (end - start))
        samples[at] = 6000 * rising * Math.sin((2 * Math.PI * pitch * at) / RATE)
      }
    }
  }
  return samples
}
