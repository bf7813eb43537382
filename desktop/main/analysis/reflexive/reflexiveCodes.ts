import type { Code } from '../../../shared/coding/codes'
import { auditLog } from '../../store/auditTrail'
import { findByName } from '../../store/newName'
import { listAnnotations } from '../coding/annotations'
import { addCode, listCodes, mergeCodes, replaceCode } from '../coding/codes'
import { assert, isTexts } from '../studio/recordChecks'
import { changeWithCodes, replaceCodeId } from '../studio/workspaceCodes'
import { writeWorkspace } from '../studio/workspaceStore'
import { readReflexive, reflexiveWorkspace } from './reflexiveWorkspace'

/** Themes keep the code that is left, in the earlier of the two places. */
export function mergeReflexiveCodes(
  projectId: string,
  fromCodeId: string,
  intoCodeId: string,
): void {
  const state = readReflexive(projectId)
  const codeIds = listCodes(projectId).map(({ id }) => id)
  assert(
    fromCodeId !== intoCodeId && codeIds.includes(fromCodeId) && codeIds.includes(intoCodeId),
    'Choose two different existing codes.',
  )
  const { archivedCodeIds = [], layout, themes } = state
  const { [`code:${fromCodeId}`]: _, ...positions } = layout.positions
  changeWithCodes(reflexiveWorkspace, projectId, 'Merge codes and theme links', (study) => {
    mergeCodes(study, fromCodeId, intoCodeId)
    writeWorkspace(reflexiveWorkspace, study, {
      ...state,
      themes: themes.map((theme) => ({
        ...theme,
        codeIds: replaceCodeId(theme.codeIds, fromCodeId, intoCodeId),
      })),
      archivedCodeIds: archivedCodeIds.filter((id) => id !== fromCodeId),
      layout: { ...layout, positions },
    })
  })
}

/** Moves some of a code's passages to a new code, which joins the themes that have the old one. */
export function splitReflexiveCode(
  projectId: string,
  codeId: string,
  name: string,
  passageIds: unknown,
): Code {
  const state = readReflexive(projectId)
  const codes = listCodes(projectId)
  const code = codes.find(({ id }) => id === codeId)
  const isFree = name.trim() !== '' && !findByName(codes, name.trim())
  assert(code && isFree, 'Give the new code a different, unused name.')
  const chosen = choosePassages(projectId, codeId, passageIds)
  const label = 'Split code and preserve theme links'
  return changeWithCodes(reflexiveWorkspace, projectId, label, (study) => {
    const added = addCode(study, { name, color: code.color })
    replaceCode(study, codeId, added.id, chosen)
    const withAdded = (codeIds: string[]) =>
      codeIds.includes(codeId) ? [...codeIds, added.id] : codeIds
    writeWorkspace(reflexiveWorkspace, study, {
      ...state,
      themes: state.themes.map((theme) => ({ ...theme, codeIds: withAdded(theme.codeIds) })),
    })
    auditLog(projectId, 'Split code with selected passages; existing theme links retained')
    return added
  })
}

/** Some of the passages that carry the code, but not all. */
function choosePassages(
  projectId: string,
  codeId: string,
  passageIds: unknown,
): ReadonlySet<string> {
  const carriers = listAnnotations(projectId).filter(({ code_ids }) => code_ids.includes(codeId))
  const carrierIds = new Set(carriers.map(({ id }) => id))
  const chosen = new Set(isTexts(passageIds) ? passageIds : [])
  assert(
    chosen.size > 0 &&
      chosen.size < carrierIds.size &&
      [...chosen].every((id) => carrierIds.has(id)),
    'Choose some passages for the new code and leave at least one with the original code.',
  )
  return chosen
}
