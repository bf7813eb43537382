/*
 * Reads exported files back as text, so that tests can compare what they hold. A zipped document,
 * a folder and a single file all come back as a record from path to text.
 */
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { openPromise } from 'yauzl'

/** The texts that an exported file or folder holds, by their paths in it. */
export async function textsIn(path: string): Promise<Record<string, string>> {
  if (path.endsWith('.docx')) return unzipped(path)
  if (!statSync(path).isDirectory()) return { '': readFileSync(path, 'utf8') }
  // The recursive listing names folders too, which can't be read as files, hence the filter after
  // it.
  const names = readdirSync(path, { recursive: true, encoding: 'utf8' })
  const files = names.filter((name) => statSync(join(path, name)).isFile())
  return Object.fromEntries(files.map((name) => [name, readFileSync(join(path, name), 'utf8')]))
}

async function unzipped(path: string): Promise<Record<string, string>> {
  const zip = await openPromise(path)
  const texts: Record<string, string> = {}
  for await (const entry of zip.eachEntry()) {
    texts[entry.fileName] = await text(await zip.openReadStreamPromise(entry))
  }
  return texts
}

/** What a word processor shows of a document's own text. */
export const wordText = (documentXml = ''): string =>
  documentXml
    .replace(/<w:tab\/>/g, '\t')
    .replace(/<w:br\/>|<\/w:p>/g, '\n')
    .replace(/<[^>]*>/g, '')
    .replace(/&(lt|gt|quot|apos|amp);/g, (entity) => ENTITIES[entity] ?? entity)

/**
 * Replaced in one pass and after the tags are gone: "&amp;lt;" becomes "&lt;" and not "<", and a
 * decoded "<" is never taken for a tag.
 */
const ENTITIES: Record<string, string> = {
  '&lt;': '<',
  '&gt;': '>',
  '&quot;': '"',
  '&apos;': "'",
  '&amp;': '&',
}
