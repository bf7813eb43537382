import { useId, useLayoutEffect, useRef } from 'react'
import { countOf } from '../../shared/plain/countOf'
import buttons from '../frame/controls/buttons.module.css'
import text from '../frame/controls/text.module.css'
import dialogs from '../frame/dialogs/dialogs.module.css'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import { Veil } from '../frame/dialogs/Veil'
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
  const box = useRef<HTMLDivElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const { width } = useSize(list)
  const id = useId()
  useFocusReturn(box)
  useLayoutEffect(() => box.current?.focus(), [])
  const isMeasured = width > 0
  useLayoutEffect(() => {
    if (isMeasured) list.current?.children[start]?.scrollIntoView()
  }, [isMeasured, start])

  const scaleOf = (place: number) => {
    const page = PAGE_PX[pages.isLandscape(place) ? 'landscape' : 'portrait']
    return isMeasured ? Math.min(1, (width - MARGIN) / page.width) : 0.6
  }
  return (
    <Veil onPressBeside={onClose} onEscape={onClose}>
      <div
        ref={box}
        role="dialog"
        aria-modal="true"
        aria-labelledby={id}
        tabIndex={-1}
        className={`${dialogs.box} ${styles.box}`}
        data-paper-viewer
      >
        <header className={styles.head}>
          <h2 id={id}>{title}</h2>
          <span className={text.quiet}>{countOf(pages.count, 'page')}</span>
          <button type="button" className={buttons.button} onClick={onClose}>
            Close
          </button>
        </header>
        {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it. */}
        <section ref={list} aria-label="Every page" tabIndex={0} className={styles.pages}>
          {inOrder([...Array(pages.count).keys()], (place) => (
            <figure>
              <ScaledPage pages={pages} place={place} scale={scaleOf(place)} />
              <figcaption
                className={text.small}
              >{`Page ${place + 1} of ${pages.count}`}</figcaption>
            </figure>
          ))}
        </section>
      </div>
    </Veil>
  )
}
