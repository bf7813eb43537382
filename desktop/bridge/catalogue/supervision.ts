import type { WordOptions } from '../../shared/export/exportStyle'
import type { DiaryEntry, SupervisionLink } from '../../shared/records/diary'
import type {
  MeetingPatch,
  NewMeeting,
  SupervisionFile,
  SupervisionMeeting,
} from '../../shared/records/supervision'
import { operation } from '../operation'
import type { OkReply, OutputPathReply } from '../replies'

export const supervision = {
  read: operation<[projectId: string], SupervisionFile>('project'),
  add: operation<[projectId: string, input: NewMeeting], SupervisionMeeting>('project', 'record'),
  update: operation<
    [projectId: string, meetingId: string, patch: MeetingPatch | undefined],
    SupervisionMeeting
  >('project', 'text', 'optionalRecord'),
  remove: operation<[projectId: string, meetingId: string], OkReply>('project', 'text'),
  place: operation<[projectId: string, entryId: string, link: SupervisionLink], DiaryEntry>(
    'project',
    'text',
    'record',
  ),
  agree: operation<[projectId: string, meetingId: string, text: string], SupervisionMeeting>(
    'project',
    'text',
    'any',
  ),
  tick: operation<
    [projectId: string, meetingId: string, agreedId: string, done: unknown],
    SupervisionMeeting
  >('project', 'text', 'text', 'any'),
  unagree: operation<[projectId: string, meetingId: string, agreedId: string], SupervisionMeeting>(
    'project',
    'text',
    'text',
  ),
  exportDocx: operation<[projectId: string, options?: WordOptions], OutputPathReply>(
    'project',
    'optionalRecord',
  ),
}
