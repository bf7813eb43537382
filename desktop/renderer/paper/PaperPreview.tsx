/*
 * Shows a document's state as a row of scaled pages, as blank sheets while it is being drawn, or
 * as a problem with its ways out. The measured width of the box decides how many pages stand side
 * by side and at what scale. The same pages are handed to the viewer that shows all of them.
 */
import { useRef, useState } from 'react'
import { clamp } from '../../shared/plain/clamp'
import { countOf } from '../../shared/plain/countOf'
import { WaysOut } from '../export/WaysOut'
import { useSize } from '../frame/useSize'
import { documentPages } from './documentPages'
import styles from './PaperPreview.module.css'
import { PaperViewer } from './PaperViewer'
import { ScaledPage } from './ScaledPage'
import { inOrder } from './sheets/inOrder'
import { PAGE_PX } from './sheets/pageSizes'
import { highlightsLine, pagesWithHighlights, previewStart } from './spottedPages'
import type { PaperState } from './usePaperDocument'

export interface PaperPreviewProps {
  state: PaperState
  /** What it is, in the words of "How the … will look". */
  kind: string
  /** Id of the heading that says which document. */
  describedBy?: string
  /** How many pages at most. */
  show?: number
  /**
   * Both are shares of the full page size. `minScale` also decides how many pages fit in the
   * width.
   */
  maxScale?: number
  minScale?: number
  /** Turns to the first page that has them. */
  spot?: 'highlights'
}

/** Pixels between two pages. */
const GAP = 14

/** The first pages of a document, side by side, with the way to all of them. */
export function PaperPreview({
  state,
  kind,
  describedBy,
  show = 2,
  maxScale = 0.5,
  minScale = 0.16,
  spot,
}: PaperPreviewProps) {
  const box = useRef<HTMLDivElement>(null)
  const { width } = useSize(box)
  // This outlives a change of state: if the document is drawn anew while the viewer is open, the
  // viewer goes and comes back once the pages are ready.
  const [isOpen, setOpen] = useState(false)
  const ready = state.status === 'ready' ? state : undefined
  const total = ready?.pages.length ?? 0
  // The orientation is known only from a ready document, so blank sheets and problems take the
  // portrait size.
  const page = PAGE_PX[ready?.doc.orientation ?? 'portrait']
  // Pages on their side are too wide to stand two by two in a small card.
  const fitting = Math.max(1, Math.floor((width + GAP) / (page.width * minScale + GAP)))
  // Without a total yet, `show` stands in for it. Before the box is measured its width is 0, which
  // gives one sheet.
  const count = Math.min(show, fitting, ready ? total : show)
  // With a width of 400 and two pages, each gets (400 - 14) / 2 = 193 pixels. As `count` never
  // exceeds what fits, `minScale` holds the scale up only where even one page is too wide.
  const room = (width - GAP * (count - 1)) / count
  const scale = width > 0 ? clamp(room / page.width, minScale, maxScale) : 0.3
  // Undefined means that highlights are not looked for, and their line is left out. An empty list
  // still gets its line.
  const spots =
    spot && ready?.drawnWith.includeHighlights && !ready.doc.plain
      ? pagesWithHighlights(ready.pages)
      : undefined
  const start = previewStart(spots ?? [], count, total)
  const size = { width: page.width * scale, height: page.height * scale }
  const pages = ready && documentPages(ready)
  const look = `How the ${kind} will look`
  return (
    <div ref={box} className={styles.preview}>
      {state.status === 'problem' ? (
        <p role="status" className={styles.problem} style={size}>
          {state.problem}
        </p>
      ) : (
        <div
          role="img"
          aria-label={ready ? `${look}: ${countOf(total, 'page')}, ${shown(start, count)}` : look}
          className={styles.pages}
          style={{ gap: GAP }}
        >
          {inOrder([...Array(count).keys()], (place) =>
            pages ? (
              <ScaledPage pages={pages} place={start + place} scale={scale} />
            ) : (
              <div className={styles.drawing} style={size} />
            ),
          )}
        </div>
      )}
      <div className={styles.line}>
        {state.status === 'drawing' && 'Drawing the pages…'}
        {state.status === 'problem' && <WaysOut extractId={state.extractId} ways={state.ways} />}
        {ready && (
          <>
            <span>
              {countOf(total, 'page')}, A4{ready.doc.orientation === 'landscape' && ' on its side'}
            </span>
            {spots && <span>{highlightsLine(spots)}</span>}
            <button
              type="button"
              aria-describedby={describedBy}
              className={styles.all}
              onClick={() => setOpen(true)}
            >
              See every page
            </button>
          </>
        )}
      </div>
      {isOpen && ready && pages && (
        <PaperViewer
          pages={pages}
          title={ready.label}
          start={spots?.[0]}
          onClose={() => setOpen(false)}
        />
      )}
    </div>
  )
}

/**
 * `start` counts from 0 and the words from 1: a start of 2 with a count of 2 gives "pages 3 to 4
 * shown".
 */
function shown(start: number, count: number): string {
  if (start > 0) {
    return count === 1 ? `page ${start + 1} shown` : `pages ${start + 1} to ${start + count} shown`
  }
  return count === 1 ? 'its first page shown' : `its first ${count} pages shown`
}
