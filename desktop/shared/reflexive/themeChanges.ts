import { inUse, joinIds } from '../coding/codeCategories'
import { byId } from '../plain/byId'
import { changeById } from '../plain/changeById'
import { removeQuote } from './manuscript'
import type { ReflexiveState, ReflexiveTheme } from './reflexiveState'
import { blankTheme, RELATED } from './themes'

/** Changes nothing once the theme is gone. */
export function changeTheme(
  state: ReflexiveState,
  themeId: string,
  change: (theme: ReflexiveTheme) => Partial<ReflexiveTheme>,
): ReflexiveState {
  const themes = changeById(state.themes, themeId, change)
  return themes === state.themes ? state : { ...state, themes }
}

export const addTheme = (
  state: ReflexiveState,
  themeId: string,
  codeIds: readonly string[],
): ReflexiveState => ({ ...state, themes: [...state.themes, blankTheme(themeId, codeIds)] })

export const addCodes = (
  state: ReflexiveState,
  themeId: string,
  added: readonly string[],
): ReflexiveState =>
  changeTheme(state, themeId, ({ codeIds }) => ({ codeIds: joinIds(codeIds, added) }))

export const takeOutCodes = (
  state: ReflexiveState,
  themeIds: readonly string[],
  taken: readonly string[],
): ReflexiveState =>
  themeIds.reduce(
    (now, themeId) =>
      changeTheme(now, themeId, ({ codeIds }) => ({
        codeIds: codeIds.filter((id) => !taken.includes(id)),
      })),
    state,
  )

/** Whether all of some codes belong to a theme, so that they can become one of their own. */
export const canSplit = (
  theme: Pick<ReflexiveTheme, 'codeIds'> | undefined,
  codeIds: readonly string[],
): boolean => codeIds.length > 0 && codeIds.every((id) => theme?.codeIds.includes(id))

/** Quotations, writing and relations stay with the theme that the codes come from. */
export const splitTheme = (
  state: ReflexiveState,
  themeId: string,
  codeIds: readonly string[],
  newId: string,
): ReflexiveState => addTheme(takeOutCodes(state, [themeId], codeIds), newId, codeIds)

/** One theme takes over what the other rests on and is still there. The other is archived with all that it had. */
export function combineThemes(
  state: ReflexiveState,
  fromId: string,
  intoId: string,
  /** Whether the study still has a code or a passage. */
  isThere: (id: string) => boolean,
): ReflexiveState {
  const themes = byId(inUse(state.themes))
  const from = themes.get(fromId)
  if (!from || !themes.has(intoId) || fromId === intoId) return state
  const archived = changeTheme(state, fromId, () => ({ archived: true }))
  return changeTheme(archived, intoId, (into) => ({
    codeIds: joinIds(into.codeIds, from.codeIds.filter(isThere)),
    evidenceIds: joinIds(into.evidenceIds, from.evidenceIds.filter(isThere)),
    linkedEvidenceIds: joinIds(
      into.linkedEvidenceIds ?? [],
      from.linkedEvidenceIds?.filter(isThere) ?? [],
    ),
    commentary: { ...from.commentary, ...into.commentary },
    evidenceNotes: { ...from.evidenceNotes, ...into.evidenceNotes },
  }))
}

export const removeTheme = (state: ReflexiveState, themeId: string): ReflexiveState => ({
  ...state,
  themes: state.themes
    .filter(({ id }) => id !== themeId)
    .map((theme) => ({
      ...theme,
      ...(theme.parentId === themeId && { parentId: '' }),
      ...(theme.relations && {
        relations: theme.relations.filter(({ targetId }) => targetId !== themeId),
      }),
    })),
})

/** Says how one theme relates to another, in place of what was said before. */
export const relateThemes = (
  state: ReflexiveState,
  fromId: string,
  targetId: string,
  label: string,
): ReflexiveState =>
  changeTheme(state, fromId, ({ relations = [] }) => ({
    relations: [
      ...relations.filter((relation) => relation.targetId !== targetId),
      { targetId, label: label.trim() || RELATED },
    ],
  }))

export const unrelateThemes = (
  state: ReflexiveState,
  fromId: string,
  targetId: string,
): ReflexiveState =>
  changeTheme(state, fromId, ({ relations = [] }) => ({
    relations: relations.filter((relation) => relation.targetId !== targetId),
  }))

/** No theme may end up within itself. */
export function canBePartOf(
  themes: readonly Pick<ReflexiveTheme, 'id' | 'parentId'>[],
  childId: string,
  parentId: string,
): boolean {
  const known = byId(themes)
  const met = new Set([childId])
  for (let id: string | undefined = parentId; id; id = known.get(id)?.parentId) {
    if (met.has(id)) return false
    met.add(id)
  }
  return true
}

/** A passage that is no longer quoted in the findings loses its place there too. */
export const quotePassage = (
  state: ReflexiveState,
  themeId: string,
  extractId: string,
  isQuoted: boolean,
): ReflexiveState =>
  changeTheme(state, themeId, (theme) =>
    isQuoted
      ? { evidenceIds: joinIds(theme.evidenceIds, [extractId]) }
      : removeQuote(theme, extractId),
  )

export const linkPassage = (
  state: ReflexiveState,
  themeId: string,
  extractId: string,
  isLinked: boolean,
): ReflexiveState =>
  changeTheme(state, themeId, ({ linkedEvidenceIds = [] }) => ({
    linkedEvidenceIds: isLinked
      ? joinIds(linkedEvidenceIds, [extractId])
      : linkedEvidenceIds.filter((id) => id !== extractId),
  }))
