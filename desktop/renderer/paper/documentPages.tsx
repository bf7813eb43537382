/*
 * Offers the drawn pages one at a time: places count from 0 and the numbers given to the sheets
 * from 1, and a place without a page draws nothing.
 */
import type { DrawnDocument } from './layout/layoutDocument'
import type { PageList } from './ScaledPage'
import { DocumentSheet } from './sheets/DocumentSheet'

/** The pages of a document, to be looked at. */
export const documentPages = ({ doc, pages }: DrawnDocument): PageList => ({
  count: pages.length,
  isLandscape: () => doc.orientation === 'landscape',
  draw(place) {
    const page = pages[place]
    return (
      page && <DocumentSheet document={doc} page={page} number={place + 1} total={pages.length} />
    )
  },
})
