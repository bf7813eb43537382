import { randomUUID } from 'node:crypto'
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { DocumentDescription } from '../../shared/paper/paper'
import { pngFromDataUrl } from '../store/pngFromDataUrl'
import { ensureProjectDirs } from '../store/projects'

/** The files that the worker makes one document of. It knows nothing else of the study. */
interface DocumentScratch {
  /** Where the picture now lies; nothing for what is none. */
  picture(dataUrl: unknown): string | undefined
  data(payload: unknown): string
  describe(description: DocumentDescription): string
}

/** Lends a folder for one document, which goes with all that is in it however the work ends. */
export async function withScratch<Result>(
  projectId: string,
  work: (scratch: DocumentScratch) => Promise<Result>,
): Promise<Result> {
  const folder = join(ensureProjectDirs(projectId), 'exports', `.document-${randomUUID()}`)
  mkdirSync(folder)
  const write = (name: string, content: string | Uint8Array) => {
    const path = join(folder, name)
    writeFileSync(path, content)
    return path
  }
  let pictures = 0
  try {
    return await work({
      picture(dataUrl) {
        const png = pngFromDataUrl(dataUrl)
        return png && write(`picture-${++pictures}.png`, png)
      },
      data: (payload) => write('data.json', JSON.stringify(payload)),
      describe: (description) => write('document.json', JSON.stringify(description)),
    })
  } finally {
    rmSync(folder, { recursive: true, force: true })
  }
}
