import { existsSync, mkdirSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { anonymisePart, type ListedName } from '../../../shared/pseudonyms/pseudonymise'
import { analysisDir } from '../../store/analysisFolder'
import { writeSafely } from '../../store/writeSafely'
import { type TextFilter, textFilter } from '../coding/exportAnnotations'
import { slugify } from './notes'

/** Where a note leads to another one: "[[Joss day", "](Joss%20day.md". */
const LINK = /(\[\[[^\]|\n]*|\]\([^)\n]*)/

/** Copies a note of the study, or a folder of them, with pseudonyms for names. */
export function pseudonymisedCopier(
  projectId: string,
  names: readonly ListedName[],
): (from: string, to: string) => void {
  const filter = textFilter(names)
  const inFileNames = fileNameFilter(names)
  const known = shownNames(analysisDir(projectId), filter)
  const shownName = (name: string) => known.get(name) ?? inFileNames(name)

  const shownLink = (link: string) =>
    link.startsWith('[[')
      ? `[[${link.slice(2).split('/').map(shownName).join('/')}`
      : inFileNames(link)
  const shownText = (note: string) =>
    note
      .split(LINK)
      .map((part, index) => (index % 2 ? shownLink(part) : filter(part)))
      .join('')

  /** Pictures and other files stay behind: nobody can tell whom they show. */
  return function copy(from, to) {
    if (!statSync(from).isDirectory()) {
      if (from.endsWith('.md')) writeSafely(to, shownText(readFileSync(from, 'utf8')))
      return
    }
    mkdirSync(to)
    for (const name of readdirSync(from)) {
      const plain = basename(name, '.md')
      const shown = shownName(plain)
      const file = shown === plain ? name : slugify(shown) + name.slice(plain.length)
      copy(join(from, name), freePath(join(to, file)))
    }
  }
}

/**
 * File names lack every letter beyond A to Z, and apostrophes: "José’s day" is "Joss day" there, and in the links that
 * lead to it. In a text, "No" would be no "Noé".
 */
function fileNameFilter(names: readonly ListedName[]): (name: string) => string {
  const inFiles = names.flatMap(({ real_value, pseudonym }) => {
    const inFile = slugify(real_value)
    if (inFile === 'untitled') return []
    return [
      { real_value: inFile, pseudonym },
      { real_value: `${inFile}s`, pseudonym: `${pseudonym}s` },
    ]
  })
  const all = [...names, ...inFiles]
  // No sentence begins with a file name, so that "No" is none there.
  return (name) => anonymisePart(`/${name}`, all, 1, name.length + 1)
}

/** Notes whose heading still tells what their file was named after, by the name of the file. */
function shownNames(folder: string, filter: TextFilter): ReadonlyMap<string, string> {
  const notes = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((path) =>
    path.endsWith('.md'),
  )
  return new Map(
    notes.flatMap((path) => {
      const name = basename(path, '.md')
      const [, heading = ''] = /^# (.+)/.exec(readFileSync(join(folder, path), 'utf8')) ?? []
      return slugify(heading) === name ? [[name, slugify(filter(heading))] as const] : []
    }),
  )
}

/** Two people can have been given one pseudonym. */
function freePath(path: string): string {
  const name = basename(path, '.md')
  const ending = basename(path).slice(name.length)
  let free = path
  for (let count = 2; existsSync(free); count++) {
    free = join(dirname(path), `${name} ${count}${ending}`)
  }
  return free
}
