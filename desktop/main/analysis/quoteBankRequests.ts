/*
 * Answers the quote bank's requests: the CSV export is awaited and its path wrapped as
 * output_path, places are passed through, and Word export is left to notBuilt.
 */
import type { quoteBank } from '../../bridge/catalogue/quoteBank'
import type { Handlers } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'
import { quotationPlaces } from './quotationPlaces'
import { exportQuoteBankCsv } from './savedQuotations'

export const quoteBankRequests: Handlers<typeof quoteBank> = {
  exportCsv: async (_request, projectId, annotationIds, options) => ({
    output_path: await exportQuoteBankCsv(projectId, annotationIds, options),
  }),
  exportDocx: notBuilt,
  places: (_request, projectId) => quotationPlaces(projectId),
}
