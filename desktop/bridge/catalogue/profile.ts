import type { InterviewerProfile } from '../../shared/study/projectRecords'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const profile = {
  get: operation<[], InterviewerProfile>(),
  set: operation<[profile: InterviewerProfile], OkReply>('record'),
}
