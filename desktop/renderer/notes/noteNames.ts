import type { NoteIndexEntry } from '../../shared/notes/notes'

export const CODEBOOK = 'codebook.md'

type Notes = readonly NoteIndexEntry[]

export const nameOf = (notes: Notes, path: string): string =>
  notes.find(({ rel_path }) => rel_path === path)?.name ?? path.replace(/\.md$/, '')

const isSame = (one: string, other: string): boolean => one.toLowerCase() === other.toLowerCase()

/** Of all notes, in lower case. */
export const knownNames = (notes: Notes): ReadonlySet<string> =>
  new Set(notes.map(({ name }) => name.toLowerCase()))

/** The first note of that name, in whichever folder. */
export const noteNamed = (notes: Notes, name: string): NoteIndexEntry | undefined =>
  notes.find((note) => isSame(note.name, name))

export const notesLinkingTo = (notes: Notes, name: string): NoteIndexEntry[] =>
  notes.filter(({ links }) => links.some((link) => isSame(link, name)))

/** Every other note that links to this one by its name. */
export const backlinksOf = (notes: Notes, path: string): NoteIndexEntry[] =>
  notesLinkingTo(notes, nameOf(notes, path)).filter(({ rel_path }) => rel_path !== path)

export const tagsOf = (notes: Notes): string[] => [
  ...new Set(notes.flatMap(({ tags }) => tags).sort()),
]
