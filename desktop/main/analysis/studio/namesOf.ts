/** "Home; Work; Unavailable category" */
export const namesOf = (
  ids: readonly string[] | undefined,
  known: ReadonlyMap<string, { name: string }>,
  missing: string,
): string => (ids ?? []).map((id) => known.get(id)?.name ?? missing).join('; ')
