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

/** The name of a renamed thing. A blank one keeps the old name, and letter case alone can always change. */
export function nameAfter(
  patch: Partial<Named>,
  stored: Named,
  others: readonly Named[],
  what: string,
): string {
  const name = patch.name?.trim()
  if (!name) return stored.name
  if (!sameName(name, stored.name)) refuseTakenName(name, others, what)
  return name
}

function refuseTakenName(name: string, others: readonly Named[], what: string): void {
  if (findByName(others, name)) throw new Error(`A ${what} named "${name}" already exists.`)
}

export const findByName = <Thing extends Named>(
  things: readonly Thing[],
  name: string,
): Thing | undefined => things.find((thing) => sameName(thing.name, name))
