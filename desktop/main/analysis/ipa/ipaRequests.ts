import type { ipa } from '../../../bridge/catalogue/ipa'
import type { GroupThemePatch, PersonalThemePatch } from '../../../shared/ipa/ipaThemes'
import { type Handlers, OK } from '../../requests/handlers'
import { notBuilt } from '../../requests/notBuilt'
import { ANNOTATIONS_FILE, IPA_FILE } from '../../store/analysisFolder'
import { writeTogether } from '../../store/changeTogether'
import { recordChange, recordChangeCoalesced } from '../../store/history'
import { quoteName } from '../../store/quoteName'
import { exportIpaSummary } from './ipaSummary'
import { exportCrossCaseMatrix, exportQuoteTableByGet } from './ipaTables'
import { addGet, addPet, listIpa, removeGet, removePet, updateGet, updatePet } from './ipaThemes'
import { exportStatementsCsv } from './statementsTable'

/** Extracts know their themes by name. */
const NAMING_FILES = [IPA_FILE, ANNOTATIONS_FILE]

export const ipaRequests: Handlers<typeof ipa> = {
  list: (_request, projectId) => listIpa(projectId),
  addPet(_request, projectId, input) {
    recordChange(projectId, `Create personal theme${quoteName(input.name)}`, [IPA_FILE])
    return addPet(projectId, input)
  },
  updatePet(_request, projectId, petId, patch) {
    recordChange(projectId, petLabel(patch), NAMING_FILES)
    return writeTogether(projectId, NAMING_FILES, () => updatePet(projectId, petId, patch))
  },
  removePet(_request, projectId, petId) {
    const pet = listIpa(projectId).pets.find(({ id }) => id === petId)
    recordChange(projectId, `Delete personal theme${quoteName(pet?.name)}`, NAMING_FILES)
    writeTogether(projectId, NAMING_FILES, () => removePet(projectId, petId))
    return OK
  },
  addGet(_request, projectId, input) {
    recordChange(projectId, `Create group theme${quoteName(input.name)}`, [IPA_FILE])
    return addGet(projectId, input)
  },
  updateGet(_request, projectId, getId, patch) {
    if (Object.keys(patch).join() === 'memo') {
      const label = `Write group memo${quoteName(getName(projectId, getId))}`
      recordChangeCoalesced(projectId, label, NAMING_FILES, 10_000)
    } else recordChange(projectId, getLabel(patch), NAMING_FILES)
    return writeTogether(projectId, NAMING_FILES, () => updateGet(projectId, getId, patch))
  },
  removeGet(_request, projectId, getId) {
    const label = `Delete group theme${quoteName(getName(projectId, getId))}`
    recordChange(projectId, label, NAMING_FILES)
    writeTogether(projectId, NAMING_FILES, () => removeGet(projectId, getId))
    return OK
  },
  exportMatrix: (_request, projectId, options) => ({
    output_path: exportCrossCaseMatrix(projectId, options),
  }),
  exportSummary: async (_request, projectId, options) => ({
    output_path: await exportIpaSummary(projectId, options),
  }),
  exportGetSummaryDocx: notBuilt,
  exportAnalysisDocx: notBuilt,
  exportStatementsCsv: async (_request, projectId, options) => ({
    output_path: await exportStatementsCsv(projectId, options),
  }),
  exportQuoteTable: async (_request, projectId, options) => ({
    output_path: await exportQuoteTableByGet(projectId, options),
  }),
}

const getName = (projectId: string, getId: string): string | undefined =>
  listIpa(projectId).gets.find(({ id }) => id === getId)?.name

function petLabel({ name, get }: PersonalThemePatch): string {
  if (name !== undefined) return 'Rename personal theme'
  if (get) return `Group theme under${quoteName(get)}`
  return get === '' ? 'Remove theme from its group' : 'Edit personal theme'
}

function getLabel({ subthemes, name }: GroupThemePatch): string {
  if (subthemes !== undefined) return 'Edit subthemes'
  return name === undefined ? 'Edit group theme' : 'Rename group theme'
}
