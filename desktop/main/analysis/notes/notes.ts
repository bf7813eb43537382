import { accessSync, existsSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs'
import { basename, dirname, posix, resolve, sep } from 'node:path'
import { ANALYSIS_FOLDERS } from '../../../shared/notes/analysisFolders'
import { has } from '../../../shared/plain/has'
import { analysisDir, ensureAnalysis } from '../../store/analysisFolder'
import { writeSafely } from '../../store/writeSafely'

const CODEBOOK = 'codebook.md'

/** Notes are named from the analysis folder, with "/" on every system; no name leads out of it, or to a file of another kind. */
export function notePath(projectId: string, relPath: string): string {
  const folder = resolve(analysisDir(projectId))
  const path = resolve(folder, relPath)
  if (path !== folder && !path.startsWith(folder + sep)) throw new Error('Invalid note path.')
  if (!path.endsWith('.md')) throw new Error('Notes must be .md files.')
  return path
}

export const readNote = (projectId: string, relPath: string): string =>
  readFileSync(notePath(projectId, relPath), 'utf8')

export function writeNote(projectId: string, relPath: string, content: unknown): void {
  if (typeof content !== 'string') throw new Error('Invalid note content.')
  const path = notePath(projectId, relPath)
  accessSync(dirname(path))
  writeSafely(path, content)
}

export function deleteNote(projectId: string, relPath: string): void {
  if (relPath === CODEBOOK) throw new Error('The codebook cannot be deleted.')
  rmSync(notePath(projectId, relPath), { force: true })
}

/** What files can be called everywhere: letters beyond A to Z are left out. */
export const slugify = (title: string): string =>
  title
    .trim()
    .replace(/[^\w\s-]/g, '')
    .replace(/\s+/g, ' ')
    .slice(0, 60)
    .trim() || 'untitled'

/** The note of that name or else "name 2", "name 3" and so on: the first that suits. */
export function noteNamed(
  projectId: string,
  folder: string,
  title: string,
  suits: (path: string) => boolean,
): string {
  const name = slugify(title)
  for (let count = 1; ; count++) {
    const relPath = posix.join(folder, `${count === 1 ? name : `${name} ${count}`}.md`)
    if (suits(notePath(projectId, relPath))) return relPath
  }
}

const isFree = (path: string): boolean => !existsSync(path)

/** On most computers "Sea.md" and "sea.md" are one. Some drives give several files one number, so that alone says little. */
const isSameFile = (path: string, other: string): boolean =>
  path.toLowerCase() === other.toLowerCase() && statSync(path).ino === statSync(other).ino

export function createNote(projectId: string, folder: string, title: string): string {
  if (!has(ANALYSIS_FOLDERS, folder)) throw new Error(`Unknown analysis folder "${folder}".`)
  ensureAnalysis(projectId)
  const relPath = noteNamed(projectId, folder, title, isFree)
  writeNote(projectId, relPath, `# ${title.trim() || basename(relPath, '.md')}\n\n`)
  return relPath
}

/** The text stays as it is, its heading too. */
export function renameNote(projectId: string, relPath: string, title: string): string {
  if (relPath === CODEBOOK) throw new Error('The codebook cannot be renamed.')
  const current = notePath(projectId, relPath)
  if (!existsSync(current)) throw new Error('Note not found.')
  if (!title.trim()) throw new Error('The note needs a name.')
  const renamed = noteNamed(
    projectId,
    dirname(relPath),
    title,
    (path) => isFree(path) || isSameFile(path, current),
  )
  const path = notePath(projectId, renamed)
  if (path === current) return relPath
  renameSync(current, path)
  return renamed
}
