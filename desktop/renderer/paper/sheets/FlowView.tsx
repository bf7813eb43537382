/*
 * Draws the blocks of one page. `stretches` first gathers neighbouring blocks of the same table,
 * then each group becomes one table element and each paragraph stands by itself. As this is done
 * page by page, a table that runs over several pages is a separate element on each.
 */
import type { PaperBlock, PaperCell, PaperTable } from '../document/documentModel'
import { inOrder } from './inOrder'
import { ParaView } from './ParaView'
import styles from './table.module.css'

type TableBlock = Exclude<PaperBlock, { type: 'para' }>

/** Paragraphs, and tables of the rows that follow each other. */
export function FlowView({ blocks }: { blocks: readonly PaperBlock[] }) {
  // Only a paragraph at the very top of the page loses the space above it; one after a table keeps
  // it.
  return inOrder(stretches(blocks), (stretch, at) =>
    Array.isArray(stretch) ? (
      <TableView blocks={stretch} />
    ) : (
      <ParaView para={stretch.para} first={at === 0} />
    ),
  )
}

/**
 * A paragraph, a header and two rows of one table, then a row of another, make three stretches:
 * the paragraph, a list of three and a list of one.
 */
function stretches(blocks: readonly PaperBlock[]) {
  const found: (Extract<PaperBlock, { type: 'para' }> | TableBlock[])[] = []
  for (const block of blocks) {
    // Tables are the same only if they are the same object, as in `paginate`. An equal copy would
    // begin a new table.
    const latest = found.at(-1)
    if (block.type === 'para') found.push(block)
    else if (Array.isArray(latest) && latest[0]?.table === block.table) latest.push(block)
    else found.push([block])
  }
  return found
}

const tableWidth = ({ widths }: PaperTable): number => widths.reduce((sum, width) => sum + width, 0)

function TableView({ blocks }: { blocks: readonly TableBlock[] }) {
  // All blocks of a stretch share their table, so the first speaks for them. Header blocks are
  // drawn in the `thead` and leave nothing in the body.
  const table = blocks[0]?.table
  if (!table) return null
  return (
    <table className={styles.table} style={{ width: `${tableWidth(table)}cm` }}>
      <colgroup>
        {inOrder(table.widths, (width) => (
          <col style={{ width: `${width}cm` }} />
        ))}
      </colgroup>
      {blocks.some(({ type }) => type === 'header') && <TableHead table={table} />}
      <tbody>
        {inOrder(blocks, (block) => block.type === 'row' && <Row cells={block.cells} />)}
      </tbody>
    </table>
  )
}

/**
 * The header texts serve as keys, so they have to differ within a table.
 */
const TableHead = ({ table }: { table: PaperTable }) => (
  <thead>
    <tr>
      {table.headers.map((header) => (
        <th key={header} scope="col">
          {header}
        </th>
      ))}
    </tr>
  </thead>
)

const Row = ({ cells }: { cells: readonly PaperCell[] }) => (
  <tr>
    {inOrder(cells, ({ kind, paras }) => (
      <td className={kind === 'label' ? styles.label : undefined}>
        {inOrder(paras, (para) => (
          <ParaView para={para} />
        ))}
      </td>
    ))}
  </tr>
)
