import { readdirSync, readFileSync, statSync } from 'node:fs'
import { basename, join, posix } from 'node:path'
import { ANALYSIS_FOLDERS } from '../../../shared/notes/analysisFolders'
import type { NoteIndexEntry, NotesIndex } from '../../../shared/notes/notes'
import { analysisDir } from '../../store/analysisFolder'
import { unlessMissing } from '../../store/jsonFiles'

/** Every note with its tags and with the notes it links to. */
export function notesIndex(projectId: string): NotesIndex {
  const notes = ['', ...ANALYSIS_FOLDERS].flatMap((folder) => notesIn(projectId, folder))
  const place = ({ folder, name }: NoteIndexEntry) => folder + name
  return { notes: notes.sort((first, second) => place(first).localeCompare(place(second))) }
}

function notesIn(projectId: string, folder: string): NoteIndexEntry[] {
  const directory = join(analysisDir(projectId), folder)
  const files = unlessMissing(() => readdirSync(directory, { withFileTypes: true })) ?? []
  return files
    .filter((file) => file.isFile() && file.name.endsWith('.md'))
    .map(({ name }) => {
      const path = join(directory, name)
      return {
        rel_path: posix.join(folder, name),
        folder,
        name: basename(name, '.md'),
        ...tagsAndLinks(readFileSync(path, 'utf8')),
        modified_at: statSync(path).mtime.toISOString(),
      }
    })
}

/** #tag, where a word begins. */
const TAG = /(?:^|\s)#([A-Za-z\d][\w/-]*)/g

/** [[note]], [[note|shown text]] and [[note#heading]]. */
const LINK = /\[\[([^\]|#]+)(?:[|#][^\]]*)?\]\]/g

export const tagsAndLinks = (text: string): Pick<NoteIndexEntry, 'tags' | 'links'> => ({
  tags: found(text, TAG),
  links: found(text, LINK),
})

/** Each once, in the order in which they first appear. */
const found = (text: string, pattern: RegExp): string[] => [
  ...new Set(Array.from(text.matchAll(pattern), ([, name = '']) => name.trim())),
]
