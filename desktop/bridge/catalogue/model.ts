import type { ModelStatus, ModelValidation } from '../../shared/jobs/transcription'
import { operation } from '../operation'
import type { OkReply } from '../replies'

/** The folder of the speech-recognition model. */
export const model = {
  get: operation<[], ModelStatus>(),
  choose: operation<[], ModelValidation | null>(),
  setPath: operation<[path: string | null | undefined], ModelValidation>('optionalText'),
  clear: operation<[], OkReply>(),
}
