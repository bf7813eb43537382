import { existsSync, mkdirSync, readdirSync, readFileSync, statSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import type { ListedName } from '../../../shared/pseudonyms/pseudonymise'
import { writeSafely } from '../../store/writeSafely'
import { type TextFilter, textFilter } from '../coding/exportAnnotations'
import { slugify } from './notes'

/**
 * For notes and the names of their files. Those lack every letter beyond A to Z, and apostrophes: "José’s day" is
 * "Joss day" there, and in the links that lead to it.
 */
export const noteFilter = (names: readonly ListedName[]): TextFilter =>
  textFilter([
    ...names,
    ...names.flatMap(({ real_value, pseudonym }) => {
      const inFile = slugify(real_value)
      if (inFile === 'untitled') return []
      return [
        { real_value: inFile, pseudonym },
        { real_value: `${inFile}s`, pseudonym: `${pseudonym}s` },
      ]
    }),
  ])

/** Copies a note, or a folder of them. Pictures and other files stay behind: nobody can tell whom they show. */
export function copyPseudonymised(from: string, to: string, filter: TextFilter): void {
  if (!statSync(from).isDirectory()) {
    if (from.endsWith('.md')) writeSafely(to, filter(readFileSync(from, 'utf8')))
    return
  }
  mkdirSync(to)
  for (const name of readdirSync(from)) {
    copyPseudonymised(join(from, name), freePath(join(to, shownName(name, filter))), filter)
  }
}

function shownName(name: string, filter: TextFilter): string {
  const plain = basename(name, '.md')
  const shown = filter(plain)
  return shown === plain ? name : slugify(shown) + name.slice(plain.length)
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
