/*
 * Connects the requests of the IPA workspace to the functions that carry them out. Each entry
 * drops the request context and passes the other arguments on unchanged, so checks, undo steps and
 * audit lines belong to those functions. The Handlers type ties the names to the ipaWorkspace
 * catalogue.
 */
import type { ipaWorkspace } from '../../../bridge/catalogue/ipaWorkspace'
import type { Handlers } from '../../requests/handlers'
import { listArrangements, removeArrangement, saveArrangement } from './caseArrangements'
import { createPetFromStatements, makePetFromGroup } from './casePets'
import { groupCaseThemes, moveCaseTheme } from './groupCaseThemes'
import { moveCaseStatements } from './moveCaseStatements'

/** Each records its own undo step, once nothing speaks against the change. */
export const ipaWorkspaceRequests: Handlers<typeof ipaWorkspace> = {
  movePet: (_request, ...args) => moveCaseTheme(...args),
  createPet: (_request, ...args) => createPetFromStatements(...args),
  moveStatements: (_request, ...args) => moveCaseStatements(...args),
  list: (_request, ...args) => listArrangements(...args),
  save: (_request, ...args) => saveArrangement(...args),
  remove: (_request, ...args) => removeArrangement(...args),
  makePet: (_request, ...args) => makePetFromGroup(...args),
  groupPets: (_request, ...args) => groupCaseThemes(...args),
}
