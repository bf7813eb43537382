import { createWriteStream } from 'node:fs'
import { pipeline } from 'node:stream/promises'

interface PipeOptions {
  /** Whether all of it has to be on the disk, and not only on its way there. */
  flush?: boolean
  signal?: AbortSignal
}

/**
 * Writes a stream into a file. A failure is told once the file is closed: one that was still being
 * opened would come back after it had been cleared away.
 */
export async function pipeToFile(
  source: AsyncIterable<Uint8Array>,
  path: string,
  { flush = false, signal }: PipeOptions = {},
): Promise<void> {
  const target = createWriteStream(path, { flush })
  const closed = new Promise<void>((resolve) => target.once('close', resolve))
  try {
    await pipeline(source, target, { signal })
  } finally {
    await closed
  }
}
