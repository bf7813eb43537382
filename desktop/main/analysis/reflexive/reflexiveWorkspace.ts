/*
 * Describes the reflexive workspace to the general store, which reads and saves it through the
 * functions given here. A study without a saved workspace gets one derived from its simple themes,
 * codes and passages. On a save, `accept` compares the draft with the state before it, refuses
 * links to sources that are gone unless they were there already, and returns the fields to be
 * written.
 */
import { createHash } from 'node:crypto'
import { byId } from '../../../shared/plain/byId'
import {
  ARRANGE_THEMES_LABEL,
  EMPTY_REFLEXIVE,
  type ReflexiveState,
  type ReflexiveTheme,
} from '../../../shared/reflexive/reflexiveState'
import { blankTheme } from '../../../shared/reflexive/themes'
import { REFLEXIVE_FILE } from '../../../shared/study/analysisFileNames'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { listAnnotations } from '../coding/annotations'
import { listCodes } from '../coding/codes'
import { extractsById } from '../coding/extractsById'
import { listThemes } from '../coding/themes'
import { reflexiveStudy } from '../studio/methodStudies'
import { assert } from '../studio/recordChecks'
import { checkJournalSources } from '../studio/workspaceParts'
import {
  type EachField,
  readWorkspace,
  saveWorkspace,
  type Workspace,
} from '../studio/workspaceStore'
import { checkReflexive } from './checkReflexive'

export const reflexiveWorkspace: Workspace<ReflexiveState> = {
  file: REFLEXIVE_FILE,
  study: reflexiveStudy,
  empty: EMPTY_REFLEXIVE,
  begin: ({ id }) => fromLegacyThemes(id),
  check: checkReflexive,
  items: ({ themes }) => themes,
  arrangeLabel: ARRANGE_THEMES_LABEL,
  changedElsewhere:
    'This study was changed elsewhere. Your draft is retained. Reopen the workspace after reviewing the other change.',
}

export const readReflexive = (projectId: string): ReflexiveState =>
  readWorkspace(reflexiveWorkspace, projectId)

export function saveReflexive(
  projectId: string,
  expected: string,
  draft: ReflexiveState,
  label: string,
  coalesce?: boolean,
): ReflexiveState {
  const save = { projectId, expected, draft, label, coalesce }
  return saveWorkspace(reflexiveWorkspace, save, accept)
}

/**
 * What the simple list of themes says, until a first save replaces it. The revision stands for all
 * that it was made from: a draft is refused when any of that has changed since.
 */
function fromLegacyThemes(projectId: string): ReflexiveState {
  const themes = listThemes(projectId)
  const codes = listCodes(projectId)
  const extracts = listAnnotations(projectId)
  // Codes count by id and linked theme only: a new name or colour leaves these pairs as they were.
  // One without a theme adds nothing.
  const codeLinks = codes.flatMap((code) =>
    code.linked_theme ? [[code.id, code.linked_theme]] : [],
  )
  const extractLinks = extracts.flatMap(({ id, theme }) => (theme ? [[id, theme]] : []))
  // The order counts too: the same themes in another order give another text, and so another
  // revision.
  const sources = JSON.stringify([themes, codeLinks, extractLinks])
  // Links go by the exact name of a theme: a code linked to "belonging" is not listed under
  // "Belonging", and two themes of one name would both get the same codes.
  return {
    version: 1,
    revision: `legacy:${createHash('sha256').update(sources).digest('hex')}`,
    ...EMPTY_REFLEXIVE[''],
    themes: themes.map(({ id, name, description, memo }) => ({
      ...blankTheme(id),
      name,
      concept: description,
      memo,
      codeIds: codes.filter((code) => code.linked_theme === name).map((code) => code.id),
      evidenceIds: extracts
        .filter((extract) => extract.theme === name)
        .map((extract) => extract.id),
    })),
  }
}

function accept(
  draft: ReflexiveState,
  before: ReflexiveState,
  study: ProjectDetail,
): EachField<ReflexiveState> {
  // Both checks come before anything is built, and they throw, so a refused draft yields no state.
  checkThemeSources(study.id, draft, before)
  checkJournalSources(study, draft.familiarisation, before.familiarisation, {
    journal: 'That source is no longer in this study.',
    note: 'Attach a source note to an available interview.',
  })
  // Fields are picked by name, so unknown ones of the state fall away and the order is fixed.
  // Themes are spread and keep theirs.
  const { revision, introduction, layout, orientation, familiarisation, archivedCodeIds } = draft
  return {
    version: 1,
    revision,
    introduction,
    themes: draft.themes.map((theme) => ({
      ...theme,
      codeIds: [...new Set(theme.codeIds)],
      evidenceIds: [...new Set(theme.evidenceIds)],
    })),
    layout,
    orientation,
    familiarisation,
    archivedCodeIds: archivedCodeIds && [...new Set(archivedCodeIds)],
  }
}

/** A theme keeps the codes and passages that it had, even those that are gone. */
function checkThemeSources(projectId: string, draft: ReflexiveState, before: ReflexiveState): void {
  const codes = byId(listCodes(projectId))
  const extracts = extractsById(projectId)
  const stored = byId(before.themes)
  for (const theme of draft.themes) {
    // Found by the theme's id, so a missing code can't move to another theme: that one never had
    // it. A new theme has no earlier one, and all its sources must exist.
    const earlier = stored.get(theme.id)
    const areAvailable =
      theme.codeIds.every((id) => codes.has(id) || earlier?.codeIds.includes(id)) &&
      passagesOf(theme).every((id) => extracts.has(id) || passagesOf(earlier).includes(id))
    assert(areAvailable, 'A selected code or quotation is no longer available.')
  }
}

/**
 * Evidence and linked evidence count as one, so a passage that is gone may change lists within its
 * theme. No theme gives an empty list.
 */
const passagesOf = (theme: ReflexiveTheme | undefined): string[] =>
  theme ? [...theme.evidenceIds, ...(theme.linkedEvidenceIds ?? [])] : []
