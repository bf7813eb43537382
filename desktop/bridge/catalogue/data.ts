import type {
  ClearTemporaryResult,
  DeleteAllResult,
  StorageSummary,
} from '../../shared/settings/storage'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const data = {
  storage: operation<[], StorageSummary>(),
  revealDataFolder: operation<[], OkReply>(),
  clearTemporary: operation<[], ClearTemporaryResult>(),
  deleteAll: operation<[], DeleteAllResult>(),
}
