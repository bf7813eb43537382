/*
 * Lists the pages as small pictures that are buttons, or says in a sentence why there are none.
 * The pane's measured width sets the scale of each page, and pressing any page opens one viewer on
 * the whole set.
 */
import { useRef, useState } from 'react'
import text from '../../frame/controls/text.module.css'
import { useSize } from '../../frame/useSize'
import { PaperViewer } from '../../paper/PaperViewer'
import { ScaledPage } from '../../paper/ScaledPage'
import { inOrder } from '../../paper/sheets/inOrder'
import { PAGE_PX } from '../../paper/sheets/pageSizes'
import styles from './MapPagesPreview.module.css'
import type { MapPages } from './useMapPages'

/** Pixels kept free beside a page, on both sides together. */
const BESIDE = 28

/** Every page that would be printed now. Pressed, they are seen at full size. */
export function MapPagesPreview(map: MapPages) {
  const { pages, source } = map
  const pane = useRef<HTMLElement>(null)
  const { width } = useSize(pane)
  const [isOpen, setOpen] = useState(false)
  // Each page has its own scale, because the map as arranged may be landscape among portrait
  // pages. Take a page 800 pixels wide: a pane of 348 gives (348 − 28) / 800 = 0.4, and from 428
  // upwards it stays at 0.5. While the width is still 0, 0.3 stands in, since the sum would come
  // out negative.
  const scaleOf = (place: number) => {
    const page = PAGE_PX[pages?.isLandscape(place) ? 'landscape' : 'portrait']
    return width > 0 ? Math.min(0.5, (width - BESIDE) / page.width) : 0.3
  }
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it.
    <section ref={pane} aria-label="Every page" tabIndex={0} className={styles.pane}>
      {pages && pages.count > 0 ? (
        inOrder([...Array(pages.count).keys()], (place) => (
          <figure>
            <button
              type="button"
              aria-label={`Page ${place + 1} of ${pages.count}, larger`}
              onClick={() => setOpen(true)}
            >
              <ScaledPage pages={pages} place={place} scale={scaleOf(place)} />
            </button>
            <figcaption className={text.small}>{`Page ${place + 1} of ${pages.count}`}</figcaption>
          </figure>
        ))
      ) : (
        <p role="status" className={text.waiting}>
          {instead(map)}
        </p>
      )}
      {isOpen && pages && pages.count > 0 && (
        <PaperViewer
          pages={pages}
          title={source?.label || 'Map pages'}
          onClose={() => setOpen(false)}
        />
      )}
    </section>
  )
}

/** Why there are no pages. */
function instead({ content, hasCards, snapshot }: MapPages): string {
  // The order of these checks matters. Content has to be there before it can be searched for a
  // problem, and only content without one has items and themes. The last sentence is reached when
  // the map has something to print but no cards are wanted.
  if (!content) return 'Reading the map…'
  if ('problem' in content) return content.problem
  if (hasCards) return 'Setting the cards…'
  const { items, themes, itemWord, themeWord } = content
  if (items.length === 0 && themes.length === 0 && !snapshot) {
    return `Nothing on this map yet: its ${itemWord[1]} and ${themeWord[1]} will be here to print.`
  }
  return 'Choose at least one kind of page.'
}
