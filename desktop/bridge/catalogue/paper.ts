import type {
  DocumentRequest,
  MapPaperSource,
  MapRequest,
  PaperSource,
} from '../../shared/paper/paper'
import { operation } from '../operation'
import type { OutputPathReply, ProblemReply } from '../replies'

export const paper = {
  source: operation<[projectId: string, request: DocumentRequest], PaperSource | ProblemReply>(
    'project',
    'record',
  ),
  savePdf: operation<[projectId: string, target: DocumentRequest | MapRequest], OutputPathReply>(
    'project',
    'record',
  ),
  print: operation<[projectId: string], { result: 'printed' | 'cancelled' }>('project'),
  map: operation<[projectId: string, request: MapRequest], MapPaperSource | ProblemReply>(
    'project',
    'record',
  ),
}
