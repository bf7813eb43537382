import {
  EMPTY_THEMES,
  type LegacyTheme,
  type NewTheme,
  THEME_COLORS,
  type ThemePatch,
} from '../../../shared/coding/codes'
import { textOf } from '../../../shared/plain/textOf'
import { THEMES_FILE } from '../../../shared/study/analysisFileNames'
import { themesPath } from '../../store/analysisFolder'
import { auditLog } from '../../store/auditTrail'
import { completeRecords } from '../../store/completeRecords'
import { readJson } from '../../store/jsonFiles'
import { nameAfter, newName } from '../../store/newName'
import { newRecord, patchRecord, renameLinks } from '../../store/storedRecords'
import { type ChangingStudy, writeRecords } from '../../store/writeRecords'
import { renameDiaryLinks } from '../records/diary'
import { listAnnotations, writeAnnotations } from './annotations'
import { listCodes, nextColor, writeCodes } from './codes'

export const listThemes = (projectId: string): LegacyTheme[] =>
  completeRecords(readJson<LegacyTheme[]>(themesPath(projectId), []), EMPTY_THEMES)

const writeThemes = (projectId: ChangingStudy, themes: readonly LegacyTheme[]): void =>
  writeRecords(projectId, THEMES_FILE, themes)

export function addTheme(projectId: ChangingStudy, input: NewTheme): LegacyTheme {
  const themes = listThemes(projectId)
  const theme: LegacyTheme = newRecord({
    name: newName(input.name, themes, 'theme'),
    description: input.description?.trim() ?? '',
    memo: input.memo?.trim() ?? '',
    color: textOf(input.color) || nextColor(THEME_COLORS, themes),
  })
  writeThemes(projectId, [...themes, theme])
  auditLog(projectId, `theme created: "${theme.name}"`)
  return theme
}

/**
 * A new name reaches the extracts and codes that named the theme. They know it by nothing else: under the name of
 * another theme, nobody could tell the passages of the two apart again.
 */
export function updateTheme(
  projectId: ChangingStudy,
  themeId: string,
  patch: ThemePatch,
): LegacyTheme {
  const themes = listThemes(projectId)
  const index = themes.findIndex(({ id }) => id === themeId)
  const stored = themes[index]
  if (!stored) throw new Error('Theme not found.')
  const name = nameAfter(patch, stored, themes, 'theme')
  const theme = patchRecord(stored, { ...patch, name })
  writeThemes(projectId, themes.with(index, theme))
  if (name !== stored.name) renameTheme(projectId, stored.name, name)
  return theme
}

function renameTheme(projectId: ChangingStudy, from: string, to: string): void {
  const annotations = renameLinks(listAnnotations(projectId), 'theme', from, to)
  if (annotations) writeAnnotations(projectId, annotations)
  const codes = renameLinks(listCodes(projectId), 'linked_theme', from, to)
  if (codes) writeCodes(projectId, codes)
  renameDiaryLinks(projectId, 'theme', from, to)
  auditLog(projectId, `theme renamed: "${from}" → "${to}"`)
}

/** Extracts and codes keep the name of a theme that is gone. */
export function removeTheme(projectId: ChangingStudy, themeId: string): void {
  const themes = listThemes(projectId)
  const theme = themes.find(({ id }) => id === themeId)
  writeThemes(
    projectId,
    themes.filter(({ id }) => id !== themeId),
  )
  if (theme) auditLog(projectId, `theme deleted: "${theme.name}"`)
}
