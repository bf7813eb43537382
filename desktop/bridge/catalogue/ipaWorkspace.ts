import type {
  ArrangementDraft,
  CaseArrangement,
  ExpectedLinks,
  GroupTarget,
  StatementMove,
  ThemeMoveTarget,
} from '../../shared/ipa/caseArrangements'
import type { GroupTheme, PersonalTheme } from '../../shared/ipa/ipaThemes'
import { operation } from '../operation'

export const ipaWorkspace = {
  movePet: operation<
    [projectId: string, petId: string, expected: string, target: ThemeMoveTarget],
    PersonalTheme
  >('project', 'text', 'text', 'any'),
  createPet: operation<
    [projectId: string, transcriptId: string, name: string, expected: ExpectedLinks],
    PersonalTheme
  >('project', 'interview', 'any', 'any'),
  moveStatements: operation<
    [projectId: string, transcriptId: string, moves: StatementMove[]],
    StatementMove[]
  >('project', 'interview', 'any'),
  list: operation<[projectId: string, transcriptId: string], CaseArrangement[]>(
    'project',
    'interview',
  ),
  save: operation<[projectId: string, arrangement: ArrangementDraft], CaseArrangement>(
    'project',
    'record',
  ),
  remove: operation<[projectId: string, arrangementId: string], void>('project', 'text'),
  makePet: operation<
    [projectId: string, arrangementId: string, groupId: string, expected: ExpectedLinks],
    PersonalTheme
  >('project', 'text', 'text', 'record'),
  groupPets: operation<
    [projectId: string, petIds: string[], target: GroupTarget, expected: ExpectedLinks],
    GroupTheme
  >('project', 'any', 'record', 'record'),
}
