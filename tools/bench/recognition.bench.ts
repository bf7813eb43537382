/*
 * Records an interview into a temporary folder, hands it to a Python script in a process of its
 * own, and reports the ratio and the memory that the script prints. It needs the worker's virtual
 * environment and the model folder in place.
 */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { recordInterview } from '../../desktop/testing/recordInterview'
import { report } from './report'

const root = join(import.meta.dirname, '../..')
const worker = join(root, 'python-worker')

export default function measureRecognition(): void {
  const folder = mkdtempSync(join(tmpdir(), 'kelpwick-bench-'))
  try {
    const recording = join(folder, 'interview.wav')
    recordInterview(recording, { times: 10 })
    // Blocks until the script ends, and throws if it fails; its standard output must be JSON and
    // nothing else.
    const measured = execFileSync(join(worker, '.venv/bin/python'), [
      join(root, 'tools/bench/measureRecognition.py'),
      ...[worker, recording, join(root, 'desktop/build-resources/whisper-base')],
    ])
    const { times, megabytes } = JSON.parse(measured.toString())
    report(
      'Writing five minutes down, against the bare engine’s batches',
      `${times.toFixed(2)} ×`,
      'under 1.2 ×',
    )
    report('Memory that this takes at most', `${Math.round(megabytes)} MB`, 'under 1100 MB')
  } finally {
    rmSync(folder, { recursive: true })
  }
}
