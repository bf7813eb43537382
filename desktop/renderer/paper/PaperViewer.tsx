/*
 * Shows all pages of a list in one dialog, each scaled to the width measured for the list. The
 * width from useSize feeds scaleOf, which sizes every ScaledPage frame, and a page is drawn only
 * as it comes near. Once there is a width, the list scrolls to the start page.
 */
import { useLayoutEffect, useRef } from 'react'
import { countOf } from '../../shared/plain/countOf'
import text from '../frame/controls/text.module.css'
import { LargeDialog } from '../frame/dialogs/LargeDialog'
import { useSize } from '../frame/useSize'
import styles from './PaperViewer.module.css'
import { type PageList, ScaledPage } from './ScaledPage'
import { inOrder } from './sheets/inOrder'
import { PAGE_PX } from './sheets/pageSizes'

interface PaperViewerProps {
  pages: PageList
  title: string
  /** The page to open at, from 0. */
  start?: number
  onClose: () => void
}

/** Room beside a page. */
const MARGIN = 32

/** Every page, as large as the window has room for. */
export function PaperViewer({ pages, title, start = 0, onClose }: PaperViewerProps) {
  const list = useRef<HTMLDivElement>(null)
  const { width } = useSize(list)
  const isMeasured = width > 0
  // Frames get their height from the scale even before their page is drawn, so the scroll waits
  // for the real width: at the provisional 0.6 the target would still move. Later changes of width
  // do not scroll again. A start beyond the last page finds no child and does nothing.
  useLayoutEffect(() => {
    if (isMeasured) list.current?.children[start]?.scrollIntoView()
  }, [isMeasured, start])

  const scaleOf = (place: number) => {
    const page = PAGE_PX[pages.isLandscape(place) ? 'landscape' : 'portrait']
    // Never enlarged: in a list 832 px wide, a page of 1000 px gets (832 - 32) / 1000 = 0.8.
    return isMeasured ? Math.min(1, (width - MARGIN) / page.width) : 0.6
  }
  return (
    <LargeDialog title={title} about={countOf(pages.count, 'page')} onClose={onClose}>
      <section
        ref={list}
        aria-label="Every page"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it.
        tabIndex={0}
        className={styles.pages}
        data-paper-viewer
      >
        {inOrder([...Array(pages.count).keys()], (place) => (
          <figure>
            <ScaledPage pages={pages} place={place} scale={scaleOf(place)} />
            <figcaption className={text.small}>{`Page ${place + 1} of ${pages.count}`}</figcaption>
          </figure>
        ))}
      </section>
    </LargeDialog>
  )
}
