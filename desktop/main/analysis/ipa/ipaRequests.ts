/*
 * Maps each IPA request to the function that does the work. Edits run inside change, which gets a
 * label for the history and the files the edit covers, and edits that may rename a theme are also
 * wrapped in withThemeDrafts. Exports skip all that: they pass their options on and return the
 * path of the file written, or leave the document to exportStudyDocument.
 */
import type { ipa } from '../../../bridge/catalogue/ipa'
import type { GroupThemePatch, PersonalThemePatch } from '../../../shared/ipa/ipaThemes'
import { ANNOTATIONS_FILE, DIARY_FILE, IPA_FILE } from '../../../shared/study/analysisFileNames'
import { exportStudyDocument } from '../../export/exportStudyDocument'
import { type Handlers, OK } from '../../requests/handlers'
import { change } from '../../store/change'
import { quoteName } from '../../store/quoteName'
import type { ChangingStudy } from '../../store/writeRecords'
import { exportIpaSummary } from './ipaSummary'
import { exportCrossCaseMatrix, exportQuoteTableByGet } from './ipaTables'
import { addGet, addPet, listIpa, removeGet, removePet, updateGet, updatePet } from './ipaThemes'
import { exportStatementsCsv } from './statementsTable'
import { withThemeDrafts } from './withThemeDrafts'

/** Extracts know their themes by name, and so do diary entries. */
const NAMING_FILES = [IPA_FILE, ANNOTATIONS_FILE]
/**
 * A rename reaches extracts and diary links, so those files belong to the change and undo brings
 * the old name back there too. An empty name counts as no rename: { name: '' } covers the theme
 * store alone, as { summary: 'x' } does.
 */
const filesOf = ({ name }: { name?: string }) => (name ? [...NAMING_FILES, DIARY_FILE] : [IPA_FILE])

export const ipaRequests: Handlers<typeof ipa> = {
  list: (_request, projectId) => listIpa(projectId),
  addPet: (_request, projectId, input) =>
    change(projectId, `Create personal theme${quoteName(input.name)}`, [IPA_FILE], (study) =>
      addPet(study, input),
    ),
  updatePet(_request, projectId, petId, patch) {
    const update = (study: ChangingStudy) => updatePet(study, petId, patch)
    // The wrapper encloses the whole change, since drafts are kept under the theme's name and have
    // to follow it.
    return withThemeDrafts(projectId, () =>
      change(projectId, petLabel(patch), filesOf(patch), update),
    )
  },
  removePet(_request, projectId, petId) {
    // The name is looked up before the removal, while it can still be found. An unknown id gives a
    // label without a name.
    const label = `Delete personal theme${quoteName(themeName(projectId, 'pets', petId))}`
    change(projectId, label, NAMING_FILES, (study) => removePet(study, petId))
    return OK
  },
  addGet: (_request, projectId, input) =>
    change(projectId, `Create group theme${quoteName(input.name)}`, [IPA_FILE], (study) =>
      addGet(study, input),
    ),
  updateGet(_request, projectId, getId, patch) {
    const update = (study: ChangingStudy) => updateGet(study, getId, patch)
    // True unless memo is the only key: { memo, color } joins to "memo,color" and takes the
    // general route.
    if (Object.keys(patch).join() !== 'memo') {
      return withThemeDrafts(projectId, () =>
        change(projectId, getLabel(patch), filesOf(patch), update),
      )
    }
    const label = `Write group memo${quoteName(themeName(projectId, 'gets', getId))}`
    // Memo writes within 10,000 ms of the first become one step in the history, so a memo saved
    // while it is typed does not fill the list.
    return change(projectId, label, [IPA_FILE], update, { joinsWithin: 10_000 })
  },
  removeGet(_request, projectId, getId) {
    const label = `Delete group theme${quoteName(themeName(projectId, 'gets', getId))}`
    change(projectId, label, NAMING_FILES, (study) => removeGet(study, getId))
    return OK
  },
  exportMatrix: (_request, projectId, options) => ({
    output_path: exportCrossCaseMatrix(projectId, options),
  }),
  exportSummary: async (_request, projectId, options) => ({
    output_path: await exportIpaSummary(projectId, options),
  }),
  exportGetSummaryDocx: (request, projectId, options) =>
    exportStudyDocument(request, projectId, { kind: 'get-summary' }, options),
  // The transcript id decides between the findings of one case and those of the whole study.
  exportAnalysisDocx: (request, projectId, transcriptId, options) =>
    exportStudyDocument(request, projectId, { kind: 'findings', transcriptId }, options),
  exportStatementsCsv: async (_request, projectId, options) => ({
    output_path: await exportStatementsCsv(projectId, options),
  }),
  exportQuoteTable: async (_request, projectId, options) => ({
    output_path: await exportQuoteTableByGet(projectId, options),
  }),
}

const themeName = (projectId: string, kind: 'pets' | 'gets', themeId: string): string | undefined =>
  listIpa(projectId)[kind].find(({ id }) => id === themeId)?.name

/**
 * The order matters: a patch with both name and get is labelled as a rename. An empty get means
 * leaving the group, while an absent one means that the link is not touched.
 */
function petLabel({ name, get }: PersonalThemePatch): string {
  if (name !== undefined) return 'Rename personal theme'
  if (get) return `Group theme under${quoteName(get)}`
  return get === '' ? 'Remove theme from its group' : 'Edit personal theme'
}

/**
 * Subthemes come before the name, so a patch that holds both reads "Edit subthemes".
 */
function getLabel({ subthemes, name }: GroupThemePatch): string {
  if (subthemes !== undefined) return 'Edit subthemes'
  return name === undefined ? 'Edit group theme' : 'Rename group theme'
}
