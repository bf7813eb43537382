import { spawn } from 'node:child_process'
import { createInterface } from 'node:readline'
import type { Readable } from 'node:stream'
import { isRecord, parseOrNull } from '../store/jsonFiles'
import { cancelWorker, leave, running } from './runningWorkers'
import { pythonPath, workerCommand, workerDir, workerEnv } from './workerProgram'

export interface WorkerProgress {
  stage?: string
  /** The part of this step that is done, from 0 to 1. */
  progress: number
  message?: string
}

export type WorkerResult = Record<string, unknown>

/** A worker that ended without a sentence of its own: the message is for whoever looks into it. */
export class WorkerBrokeOff extends Error {}

/** Whose work a step is. */
interface WorkerJob {
  jobId: string
  /** The study that can't be deleted meanwhile. */
  projectId?: string
}

/**
 * Runs one step of the worker and answers its result, or throws the sentence that says why there is
 * none. A worker that is stopped answers nothing at all, so that nothing which follows the step happens.
 */
export function runWorker(
  { jobId, projectId }: WorkerJob,
  script: string,
  args: readonly string[],
  onProgress: (progress: WorkerProgress) => void,
): Promise<WorkerResult> {
  return new Promise((resolve, reject) => {
    const worker = startWorker(script, args)
    running.set(jobId, { process: worker, projectId, kind: running.get(jobId)?.kind })
    // The next step of a job begins while the worker of the last one is still ending.
    const isCurrent = () => running.get(jobId)?.process === worker
    const errorOutput = lastPieces(worker.stderr)

    const lines = createInterface({ input: worker.stdout })
    const hear = (line: string) => {
      if (!isCurrent()) return
      const message = readMessage(line)
      if (message.type === 'progress') {
        try {
          onProgress(progressOf(message))
        } catch (problem) {
          cancelWorker(jobId)
          reject(problem)
        }
      } else if (message.type === 'result' || message.type === 'error') {
        lines.off('line', hear)
        if (message.type === 'result') resolve(isRecord(message.data) ? message.data : {})
        else reject(new Error(textOf(message.message) ?? 'The worker reported an error.'))
      }
    }
    lines.on('line', hear)

    /** Says why there is no result; after a result this changes nothing. */
    const end = (reason: Error) => {
      if (!isCurrent()) return
      leave(jobId)
      reject(reason)
    }
    worker.on('error', (problem) => end(couldNotRun(problem)))
    // Not "exit": the last lines may still be on their way then.
    worker.on('close', (code, signal) => end(unexpectedEnd(code, signal, errorOutput.join(''))))
  })
}

interface OnceOptions extends Pick<WorkerJob, 'projectId'> {
  onProgress?: (progress: WorkerProgress) => void
}

/** For work that is no job: nobody sees it in the list of jobs, and nobody stops it. */
export const runWorkerOnce = (
  script: string,
  args: readonly string[],
  { projectId, onProgress = () => {} }: OnceOptions = {},
): Promise<WorkerResult> => {
  const jobId = `once-${projectId ?? 'none'}-${Math.random().toString(36).slice(2)}`
  return runWorker({ jobId, projectId }, script, args, onProgress)
}

function startWorker(script: string, args: readonly string[]) {
  const [program, step] = workerCommand(script)
  try {
    return spawn(program, [step, ...args], {
      cwd: workerDir(),
      env: workerEnv(),
      stdio: ['ignore', 'pipe', 'pipe'],
    })
  } catch (error) {
    throw new Error(`Could not start Python worker: ${(error as Error).message}`)
  }
}

/** Libraries write what they like between the lines that are meant for us. */
function readMessage(line: string): Record<string, unknown> {
  const message = parseOrNull(line)
  return isRecord(message) ? message : {}
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

const progressOf = ({ stage, progress, message }: Record<string, unknown>): WorkerProgress => ({
  stage: textOf(stage),
  progress: typeof progress === 'number' ? progress : 0,
  message: textOf(message),
})

function lastPieces(output: Readable): string[] {
  const pieces: string[] = []
  output.setEncoding('utf8').on('data', (piece: string) => {
    pieces.push(piece)
    if (pieces.length > 50) pieces.shift()
  })
  return pieces
}

const couldNotRun = ({ message }: Error) =>
  new Error(`Could not run "${pythonPath()}". Check the Python path in Settings. (${message})`)

function unexpectedEnd(code: number | null, signal: string | null, errorOutput: string): Error {
  const details = errorOutput && `Details: ${errorOutput.slice(-500)}`
  return new WorkerBrokeOff(
    signal
      ? `The worker was terminated before it finished (signal ${signal}).`
      : `The worker exited unexpectedly (code ${code ?? 'unknown'}). ${details}`,
  )
}
