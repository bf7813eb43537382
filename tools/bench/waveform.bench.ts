/*
 * Times reading the levels of the long recording, compares that with merely reading the file
 * through, and then looks at how long the event loop is held. Five runs are enough for each
 * median.
 */
import { open } from 'node:fs/promises'
import { readWavLevels } from '../../desktop/main/jobs/readWavLevels'
import { recordingFile } from '../../desktop/main/store/recordings'
import { longRecording } from './longRecording'
import { longestHold, medianDuration, milliseconds, report, timesAsLong } from './report'

export default async function measureWaveform(): Promise<void> {
  const recording = longRecording()
  const path = recordingFile(recording, 'stored_path') as string
  const minutes = Math.round((recording.duration_seconds ?? 0) / 60)
  const levels = () => readWavLevels(path)
  report(
    `Measuring the levels of a recording of ${minutes} minutes`,
    milliseconds(await medianDuration(levels, 5)),
    'under 500 ms',
  )
  report(
    'The same, against reading the file from memory',
    await timesAsLong(levels, () => readThrough(path), 5),
    'under 12 ×',
  )
  report('Longest hold meanwhile', milliseconds(await longestHold(levels)), 'under 20 ms')
}

async function readThrough(path: string): Promise<void> {
  // No position is given, so each read goes on where the last one stopped, into the same block of
  // 1 MiB, until one returns no bytes.
  const file = await open(path)
  const block = Buffer.alloc(2 ** 20)
  while ((await file.read(block, 0, block.length)).bytesRead > 0);
  await file.close()
}
