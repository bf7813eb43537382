import { readdirSync, readFileSync, statSync } from 'node:fs'
import { basename, join, posix } from 'node:path'
import { ANALYSIS_FOLDERS } from '../../../shared/notes/analysisFolders'
import { TAG_PATTERN, WIKI_LINK_PATTERN } from '../../../shared/notes/noteMarks'
import type { NoteIndexEntry, NotesIndex } from '../../../shared/notes/notes'
import { analysisDir } from '../../store/analysisFolder'
import { unlessMissing, versionFrom } from '../../store/jsonFiles'

interface ReadNote {
  version: string | undefined
  marks: Pick<NoteIndexEntry, 'tags' | 'links'>
}

/** The notes of the last index by their paths: the page asks again after each pause in writing. */
let lastRead = new Map<string, ReadNote>()

const { compare } = new Intl.Collator()

/** Every note with its tags and with the notes it links to. */
export function notesIndex(projectId: string): NotesIndex {
  const read = new Map<string, ReadNote>()
  const notes = ['', ...ANALYSIS_FOLDERS].flatMap((folder) => notesIn(projectId, folder, read))
  lastRead = read
  const place = ({ folder, name }: NoteIndexEntry) => folder + name
  return { notes: notes.sort((first, second) => compare(place(first), place(second))) }
}

function notesIn(projectId: string, folder: string, read: Map<string, ReadNote>): NoteIndexEntry[] {
  const directory = join(analysisDir(projectId), folder)
  const files = unlessMissing(() => readdirSync(directory, { withFileTypes: true })) ?? []
  return files
    .filter((file) => file.isFile() && file.name.endsWith('.md'))
    .flatMap(({ name }) => {
      const path = join(directory, name)
      const stats = statSync(path, { throwIfNoEntry: false })
      // Another program may have taken it away in this very moment.
      if (!stats) return []
      const note = readMarks(path, versionFrom(stats))
      read.set(path, note)
      return {
        rel_path: posix.join(folder, name),
        folder,
        name: basename(name, '.md'),
        ...note.marks,
        modified_at: stats.mtime.toISOString(),
      }
    })
}

function readMarks(path: string, version: string): ReadNote {
  const known = lastRead.get(path)
  if (known?.version === version) return known
  try {
    return { version, marks: tagsAndLinks(readFileSync(path, 'utf8')) }
  } catch {
    // A note that is locked for the moment keeps no other out of reach. Whoever opens it hears why it can't be read.
    return { version: undefined, marks: known?.marks ?? { tags: [], links: [] } }
  }
}

const tagsAndLinks = (text: string): ReadNote['marks'] => ({
  tags: found(text, TAG_PATTERN),
  links: found(text, WIKI_LINK_PATTERN),
})

/** Each once, in the order in which they first appear. */
const found = (text: string, pattern: RegExp): string[] => [
  ...new Set(Array.from(text.matchAll(pattern), ([, name = '']) => name.trim())),
]
