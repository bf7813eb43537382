import type { ProjectDeletionResult } from '../../shared/settings/storage'
import type {
  Interviewer,
  NewProject,
  ProjectDetailForScreens,
  ProjectListItem,
  ProjectMeta,
} from '../../shared/study/projectRecords'
import { operation } from '../operation'
import type { OkReply, OutputPathReply } from '../replies'

type Cleared = null | undefined

export const project = {
  create: operation<[input: NewProject], ProjectMeta>('record'),
  list: operation<[], ProjectListItem[]>(),
  get: operation<[projectId: string], ProjectDetailForScreens>('project'),
  setParticipantPseudonym: operation<[projectId: string, pseudonym: string | Cleared], OkReply>(
    'project',
    'optionalText',
  ),
  setScene: operation<[projectId: string, sceneId: string | Cleared], OkReply>(
    'project',
    'optionalText',
  ),
  setCover: operation<[projectId: string, coverId: string | Cleared], OkReply>(
    'project',
    'optionalText',
  ),
  setCoverLabel: operation<[projectId: string, label: string | Cleared], OkReply>(
    'project',
    'optionalText',
  ),
  setDeadline: operation<
    [projectId: string, date: string | Cleared, label: string | Cleared],
    OkReply
  >('project', 'optionalText', 'optionalText'),
  setInterviewer: operation<[projectId: string, interviewer: Interviewer | Cleared], OkReply>(
    'project',
    'optionalRecord',
  ),
  remove: operation<[projectId: string], ProjectDeletionResult>('project'),
  backup: operation<[projectId: string], OutputPathReply | null>('project'),
  restore: operation<[], { projectId: string; had_manifest: boolean } | null>(),
  rename: operation<[projectId: string, title: string], OkReply>('project', 'text'),
  duplicate: operation<[projectId: string], ProjectMeta>('project'),
  setMethod: operation<[projectId: string, methodType: string], OkReply>('project', 'text'),
}
