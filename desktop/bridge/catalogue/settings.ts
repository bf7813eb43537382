import type { AppSettings, PAGE_SETTINGS } from '../../shared/study/projectRecords'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const settings = {
  get: operation<[], AppSettings>(),
  set: operation<[key: (typeof PAGE_SETTINGS)[number], value: unknown], OkReply>('any', 'any'),
}
