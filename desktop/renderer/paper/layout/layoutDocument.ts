import type { PaperSource } from '../../../shared/paper/paper'
import type { PaperDocument, PaperPage, PaperStyle } from '../document/documentModel'
import { paperDocument } from '../document/paperDocument'
import { loadPaperFaces } from '../document/paperFace'
import { bodySize } from '../sheets/pageSizes'
import { blockMeasurer } from './blockMeasurer'
import { clearMeasure } from './measureHost'
import { type MeasuredBlock, paginate } from './paginate'

/** Lets the window do what waits; fails when the pages aren't wanted any more. */
export type Pause = () => Promise<void>

export interface DrawnDocument {
  doc: PaperDocument
  pages: PaperPage[]
}

/** As many blocks at a time as are drawn before anybody would notice. */
const AT_A_TIME = 60

/** Makes pages of what the main process gave. */
export async function drawSource(
  source: PaperSource,
  style: PaperStyle,
  pause: Pause,
): Promise<DrawnDocument> {
  await loadPaperFaces()
  const doc = paperDocument(source, style)
  try {
    return { doc, pages: await layoutDocument(doc, pause) }
  } finally {
    clearMeasure()
  }
}

async function layoutDocument(doc: PaperDocument, pause: Pause): Promise<PaperPage[]> {
  const measurer = blockMeasurer(doc)
  const measured: MeasuredBlock[] = []
  for (let at = 0; at < doc.blocks.length; at += AT_A_TIME) {
    const some = doc.blocks.slice(at, at + AT_A_TIME)
    const heights = measurer.heights(some)
    measured.push(...some.map((block, place) => ({ block, height: heights[place] ?? 0 })))
    await pause()
  }
  const room = { ...measurer, height: bodySize(doc).height, line: (doc.size * 1.3 * 96) / 72 }
  const pages: PaperPage[] = doc.titlePage ? [titlePage(measurer.titleHeight(), room.height)] : []
  for (const blocks of paginate(measured, room)) {
    pages.push({ kind: 'flow', blocks })
    await pause()
  }
  return measured.length > 0 ? pages : [...pages, { kind: 'flow', blocks: [] }]
}

/** In smaller type its lines are longer too, so that it always fits. */
const titlePage = (height: number, room: number): PaperPage => ({
  kind: 'title',
  scale: Math.min(1, room / height),
})
