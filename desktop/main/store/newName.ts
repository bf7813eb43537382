import { sameName } from '../../shared/plain/sameName'

interface Named {
  name: string
}

/** The name of a new code or theme, trimmed: refused when it is blank, or when another has it in any case. */
export function newName(
  name: string | undefined,
  others: readonly Named[],
  what: string,
  short = what,
): string {
  const trimmed = name?.trim()
  if (!trimmed) throw new Error(`The ${what} needs a name.`)
  refuseTakenName(trimmed, others, short)
  return trimmed
}

export function refuseTakenName(name: string, others: readonly Named[], what: string): void {
  if (findByName(others, name)) throw new Error(`A ${what} named "${name}" already exists.`)
}

export const findByName = <Thing extends Named>(
  things: readonly Thing[],
  name: string,
): Thing | undefined => things.find((thing) => sameName(thing.name, name))
