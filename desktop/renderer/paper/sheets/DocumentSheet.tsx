/*
 * Draws the numbered sheets of a document from pages that are already laid out. `DocumentPages`
 * numbers them by their place in the list and `DocumentSheet` draws one, with a title or a flow of
 * blocks in its body. Nothing is measured or moved here.
 */
import { Facts } from '../../frame/controls/Facts'
import type { PaperDocument, PaperPage } from '../document/documentModel'
import { FlowView } from './FlowView'
import { inOrder } from './inOrder'
import { Sheet } from './Sheet'
import styles from './sheet.module.css'
import { TitlePage } from './TitlePage'

interface DocumentSheetProps {
  document: PaperDocument
  page: PaperPage
  /** From 1, the title page included. */
  number: number
  total: number
}

/** A page of a document, at its full size. */
export function DocumentSheet({ document, page, number, total }: DocumentSheetProps) {
  const { description, plain } = document
  // A title page has no head or foot of its own here but still counts: the page after it is number
  // 2.
  if (page.kind === 'title') {
    return (
      <Sheet document={document} place={{ number, total }}>
        <div className={styles.body}>
          <TitlePage description={description} scale={page.scale} />
        </div>
      </Sheet>
    )
  }
  // Plain documents have no head and just the bare number below; the others say "Page 2 of 9".
  return (
    <Sheet document={document} place={{ number, total }}>
      {!plain && (
        <div className={styles.head}>
          <span>
            <Facts of={[description.study, description.kind]} />
          </span>
          <span>{description.names}</span>
        </div>
      )}
      <div className={styles.body}>
        <FlowView blocks={page.blocks} />
      </div>
      {plain ? (
        <div className={styles.number}>{number}</div>
      ) : (
        <div className={styles.foot}>
          <span>Kelpwick</span>
          <span>{`Page ${number} of ${total}`}</span>
        </div>
      )}
    </Sheet>
  )
}

/** Every page of a document, for paper. */
export const DocumentPages = ({
  document,
  pages,
}: {
  document: PaperDocument
  /**
   * Has to be the whole document in order, since both the number and the total are taken from this
   * list.
   */
  pages: readonly PaperPage[]
}) =>
  inOrder(pages, (page, at) => (
    <DocumentSheet document={document} page={page} number={at + 1} total={pages.length} />
  ))
