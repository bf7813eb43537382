import { createReadStream, type ReadStream } from 'node:fs'
import { rename, rm } from 'node:fs/promises'
import type { Readable } from 'node:stream'
import { ZipFile } from 'yazl'
import { pipeToFile } from '../store/pipeToFile'
import type { ProjectSnapshot, SnapshotFile } from './projectSnapshot'

/** Bytes read at a time: gigabytes in small pieces would take half as long again. */
const PIECE = 2 ** 20

/** Where an archive stands until it is complete. */
export const unfinishedArchive = (path: string): string => `${path}.part`

/**
 * Packs a snapshot and one text into a zip archive, all inside one folder. Until the archive is complete, what
 * stood at its path stays there.
 */
export async function writeArchive(
  path: string,
  folder: string,
  { folders, files }: ProjectSnapshot,
  text: { name: string; content: string },
  signal: AbortSignal,
): Promise<void> {
  const zip = new ZipFile()
  const output = zip.outputStream as Readable
  zip.on('error', (error) => output.destroy(error))
  let reading: ReadStream | undefined
  const read = ({ path, size }: SnapshotFile) => {
    reading = createReadStream(path, { end: Math.max(0, size - 1), highWaterMark: PIECE })
    return reading.on('error', (error) => output.destroy(error))
  }

  zip.addBuffer(Buffer.from(text.content), `${folder}/${text.name}`)
  for (const name of folders) zip.addEmptyDirectory(`${folder}/${name}`)
  for (const file of files) {
    // Recordings hardly get smaller, and would take minutes.
    const options = { mtime: file.mtime, compress: !file.name.startsWith('audio/') }
    zip.addReadStreamLazy(`${folder}/${file.name}`, options, (give) => give(null, read(file)))
  }
  zip.end()

  const unfinished = unfinishedArchive(path)
  try {
    await pipeToFile(output, unfinished, { flush: true, signal })
    await rename(unfinished, path)
  } catch (error) {
    await rm(unfinished, { force: true })
    throw error
  } finally {
    reading?.destroy()
  }
}
