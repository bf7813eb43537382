import type { quoteBank } from '../../../bridge/catalogue/quoteBank'
import type { Handlers } from '../../requests/handlers'
import { notBuilt } from '../../requests/notBuilt'
import { quotationPlaces } from './quotationPlaces'
import { exportQuoteBankCsv } from './savedQuotations'

export const quoteBankRequests: Handlers<typeof quoteBank> = {
  exportCsv: async (_request, projectId, annotationIds, options) => ({
    output_path: await exportQuoteBankCsv(projectId, annotationIds, options),
  }),
  exportDocx: notBuilt,
  places: (_request, projectId) => quotationPlaces(projectId),
}
