import type { ArrangementDraft } from './caseArrangements'

/** Moves statements to the end of a group, by its id, or "aside", or back into the "available" pool. */
export function moveInArrangement<Arrangement extends ArrangementDraft>(
  arrangement: Arrangement,
  keys: readonly string[],
  target: string,
): Arrangement {
  const isGroup = arrangement.groups.some((group) => group.id === target)
  if (!isGroup && target !== 'aside' && target !== 'available') return arrangement
  const place = (held: string[], id: string) => [
    ...held.filter((key) => !keys.includes(key)),
    ...(id === target ? keys : []),
  ]
  return {
    ...arrangement,
    groups: arrangement.groups.map((group) => ({
      ...group,
      statement_keys: place(group.statement_keys, group.id),
    })),
    set_aside: place(arrangement.set_aside, 'aside'),
  }
}

/** A statement kept in its turn becomes an annotation and takes its id as key. */
export function remapArrangementStatement<Arrangement extends ArrangementDraft>(
  arrangement: Arrangement,
  from: string,
  to: string,
): Arrangement {
  const rename = (key: string) => (key === from ? to : key)
  const renameKeys = <Value>(record: Record<string, Value>): Record<string, Value> =>
    Object.fromEntries(Object.entries(record).map(([key, value]) => [rename(key), value]))
  const { canvas } = arrangement
  return {
    ...arrangement,
    groups: arrangement.groups.map((group) => ({
      ...group,
      statement_keys: group.statement_keys.map(rename),
    })),
    set_aside: arrangement.set_aside.map(rename),
    reasons: renameKeys(arrangement.reasons),
    ...(canvas && { canvas: { ...canvas, statements: renameKeys(canvas.statements) } }),
  }
}
