import { EMPTY_REFLEXIVE, type ReflexiveTheme } from './reflexiveState'

export const THEME_STATUS_LABELS: Record<ReflexiveTheme['status'], string> = {
  candidate: 'Candidate',
  developing: 'Developing',
  included: 'In findings',
}

/** How two themes are related until the researcher says it. */
export const RELATED = 'Related'

export const blankTheme = (id: string, codeIds: readonly string[] = []): ReflexiveTheme => ({
  id,
  ...EMPTY_REFLEXIVE['themes.*'],
  codeIds: [...new Set(codeIds)],
})

export const themeName = (theme: Pick<ReflexiveTheme, 'name'> | undefined): string =>
  theme?.name.trim() || 'Unnamed theme'

/** Whether a theme has its place in the written account. */
export const isInFindings = ({ status, archived }: ReflexiveTheme): boolean =>
  status === 'included' && !archived

/** The themes of the account in a new order, with any that it lacks at the end; every other theme keeps its place. */
export function reorderFindings(
  themes: readonly ReflexiveTheme[],
  order: readonly string[],
): ReflexiveTheme[] {
  const placeOf = ({ id }: ReflexiveTheme) =>
    order.includes(id) ? order.indexOf(id) : order.length
  const ordered = themes.filter(isInFindings).sort((one, other) => placeOf(one) - placeOf(other))
  return themes.map((theme) => (isInFindings(theme) ? (ordered.shift() ?? theme) : theme))
}
