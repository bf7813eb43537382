/*
 * Passes quote bank requests on to the exporters and to the lookup of where quotations are. The
 * CSV is built directly from the saved quotations, while the Word document goes through the
 * general export of study documents, told apart by its kind.
 */
import type { quoteBank } from '../../../bridge/catalogue/quoteBank'
import { exportStudyDocument } from '../../export/exportStudyDocument'
import type { Handlers } from '../../requests/handlers'
import { quotationPlaces, recordedPlaces } from '../coding/quotationPlaces'
import { exportQuoteBankCsv } from './exportSavedQuotations'

export const quoteBankRequests: Handlers<typeof quoteBank> = {
  exportCsv: async (_request, projectId, annotationIds, options) => ({
    output_path: await exportQuoteBankCsv(projectId, annotationIds, options),
  }),
  exportDocx: (request, projectId, annotationIds, options) =>
    exportStudyDocument(request, projectId, { kind: 'quotebank', annotationIds }, options),
  places: (_request, projectId, allRecorded) =>
    allRecorded ? recordedPlaces(projectId) : quotationPlaces(projectId),
}
