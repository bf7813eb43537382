import type { QuotationPlace } from '../../shared/coding/annotations'
import type { DataFileOptions, WordOptions } from '../../shared/export/exportStyle'
import { operation } from '../operation'
import type { OutputPathReply } from '../replies'

/** Without ids, every saved quotation. */
type Chosen = string[] | null | undefined

export const quoteBank = {
  exportCsv: operation<
    [projectId: string, annotationIds: Chosen, options?: DataFileOptions],
    OutputPathReply
  >('project', 'any', 'optionalRecord'),
  exportDocx: operation<
    [projectId: string, annotationIds: Chosen, options?: WordOptions],
    OutputPathReply
  >('project', 'any', 'optionalRecord'),
  /** Of the saved quotations, or of every passage of a recorded interview. */
  places: operation<[projectId: string, allRecorded?: boolean], QuotationPlace[]>('project', 'any'),
}
