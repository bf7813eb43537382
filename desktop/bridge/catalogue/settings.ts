import type { AppSettings } from '../../shared/study/projectRecords'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const settings = {
  get: operation<[], AppSettings>(),
  set: operation<[key: string, value: unknown], OkReply>('any', 'any'),
}
