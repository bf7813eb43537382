import type { DataFileOptions, WordOptions } from '../../shared/export/exportStyle'
import type {
  GroupTheme,
  GroupThemePatch,
  IpaStore,
  NewPersonalTheme,
  PersonalTheme,
  PersonalThemePatch,
} from '../../shared/ipa/ipaThemes'
import { type KindsOf, operation } from '../operation'
import type { OkReply, OutputPathReply } from '../replies'

const dataFile = () =>
  operation<[projectId: string, options?: DataFileOptions], OutputPathReply>(
    'project',
    'optionalRecord',
  )

const groupTheme: KindsOf<GroupThemePatch> = {
  name: 'text',
  memo: 'text',
  convergence_notes: 'text',
  divergence_notes: 'text',
  subthemes: [{ id: 'text', name: 'text', divergent: 'flag', pet_names: ['text'] }],
  color: 'text',
}

export const ipa = {
  list: operation<[projectId: string], IpaStore>('project'),
  addPet: operation<[projectId: string, input: NewPersonalTheme], PersonalTheme>('project', {
    name: 'text',
    transcript_id: 'text',
    participant_pseudonym: 'text',
  }),
  updatePet: operation<
    [projectId: string, petId: string, patch: PersonalThemePatch],
    PersonalTheme
  >('project', 'text', { name: 'text', memo: 'text', get: 'text', summary: 'text', color: 'text' }),
  removePet: operation<[projectId: string, petId: string], OkReply>('project', 'text'),
  addGet: operation<[projectId: string, input: { name: string }], GroupTheme>('project', {
    name: 'text',
  }),
  updateGet: operation<[projectId: string, getId: string, patch: GroupThemePatch], GroupTheme>(
    'project',
    'text',
    groupTheme,
  ),
  removeGet: operation<[projectId: string, getId: string], OkReply>('project', 'text'),
  exportMatrix: dataFile(),
  exportSummary: dataFile(),
  exportGetSummaryDocx: operation<[projectId: string, options?: WordOptions], OutputPathReply>(
    'project',
    'optionalRecord',
  ),
  /** Without an interview, the findings of the whole study. */
  exportAnalysisDocx: operation<
    [projectId: string, transcriptId: string | null | undefined, options?: WordOptions],
    OutputPathReply
  >('project', 'optionalText', 'optionalRecord'),
  exportStatementsCsv: dataFile(),
  exportQuoteTable: dataFile(),
}
