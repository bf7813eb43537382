import type { NoteIndexEntry } from '../../shared/notes/notes'

export const CODEBOOK = 'codebook.md'

type Notes = readonly NoteIndexEntry[]

export const nameOf = (notes: Notes, path: string): string =>
  notes.find(({ rel_path }) => rel_path === path)?.name ?? path.replace(/\.md$/, '')

const isSame = (one: string, other: string): boolean => one.toLowerCase() === other.toLowerCase()

/** The first note of that name, in whichever folder. */
export const noteNamed = (notes: Notes, name: string): NoteIndexEntry | undefined =>
  notes.find((note) => isSame(note.name, name))

/** Every other note that links to this one by its name. */
export function backlinksOf(notes: Notes, path: string): NoteIndexEntry[] {
  const name = nameOf(notes, path)
  return notes.filter(
    ({ rel_path, links }) => rel_path !== path && links.some((link) => isSame(link, name)),
  )
}

export const tagsOf = (notes: Notes): string[] => [
  ...new Set(notes.flatMap(({ tags }) => tags).sort()),
]
