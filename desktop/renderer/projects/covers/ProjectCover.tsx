import { type CSSProperties, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { isProjectCoverId } from '../../../shared/projects/projectCovers'
import { useTimeOfDay } from '../../frame/timeOfDay'
import { bookWords, pagesFor } from './bookPages'
import { CoverPicture } from './CoverPicture'
import styles from './ProjectCover.module.css'
import { defaultCoverFor } from './projectCovers'

/** Screen pixels. An overview's cover is as high as the place it is given. */
const WIDTHS = { row: 72, featured: 96, picker: 120, overview: undefined }

interface ProjectCoverProps {
  projectId: string
  coverId: string | null | undefined
  label?: string | null
  /** For a study with a date. */
  ribbon?: boolean
  interviews?: number
  size: keyof typeof WIDTHS
  /** A book that opens under the pointer; otherwise a picture. */
  opens?: boolean
  /** Makes the board a button that leaves the book open. */
  board?: { open: boolean; label: string; onToggle: () => void }
  /** What an open book's first page shows in place of the number of interviews. */
  contents?: ReactNode
  className?: string
}

/** How a study is recognised: its cloth-bound book, thicker with each few interviews. */
export function ProjectCover(props: ProjectCoverProps) {
  const { projectId, label = null, ribbon = false, interviews, size, opens, board } = props
  const [cover, width] = useCoverWidth(WIDTHS[size])
  const phase = useTimeOfDay()
  const coverId = isProjectCoverId(props.coverId) ? props.coverId : defaultCoverFor(projectId)
  const pages = interviews === undefined ? 0 : pagesFor(interviews)
  const picture = (
    <CoverPicture coverId={coverId} phase={phase} label={label} ribbon={ribbon} width={width} />
  )
  return (
    <span
      ref={cover}
      className={`${styles.cover} ${props.className ?? ''}`}
      style={{ width: WIDTHS[size], boxShadow: pageEdges(pages) }}
      aria-hidden={board ? undefined : true}
      data-kw-cover
      data-cover-id={coverId}
      data-cover-phase={phase}
      data-cover-label={label || undefined}
      data-cover-ribbon={ribbon || undefined}
      data-pages={pages || undefined}
      {...(opens && { 'data-kw-book': true, 'data-open': board?.open || undefined })}
    >
      {opens ? (
        <Book {...props} pages={pages} width={width}>
          {picture}
        </Book>
      ) : (
        picture
      )}
    </span>
  )
}

/** Pages along the fore-edge and the foot, and the shadow that the book throws on the desk. */
const pageEdges = (pages: number): string =>
  [
    '0 0 0 1px var(--hair)',
    ...Array.from(
      { length: pages },
      (_, layer) => `${layer + 1}px ${layer + 1}px 0 var(--${layer % 2 ? 'page-edge' : 'page'})`,
    ),
    `${pages + 1}px ${pages + 1}px 3px var(--contact)`,
  ].join()

/** The width a picture is drawn for; that of a measured cover goes in steps, so that it is drawn seldom. */
function useCoverWidth(fixed: number | undefined) {
  const cover = useRef<HTMLSpanElement>(null)
  const [measured, setMeasured] = useState(144)
  useLayoutEffect(() => {
    const box = cover.current
    if (fixed || !box) return
    const measure = () => box.offsetWidth && setMeasured(8 * Math.round(box.offsetWidth / 8))
    const sizes = new ResizeObserver(measure)
    sizes.observe(box)
    measure()
    return () => sizes.disconnect()
  }, [fixed])
  return [cover, fixed ?? measured] as const
}

interface BookProps extends ProjectCoverProps {
  pages: number
  width: number
  children: ReactNode
}

function Book({ interviews = 0, board, contents, pages, width, children }: BookProps) {
  const shown = board?.open ? contents : undefined
  const { numeral, word, empty } = bookWords(interviews, width)
  const turns = board && !shown
  return (
    <>
      {Array.from({ length: Math.min(3, pages) }, (_, index) => index + 1)
        .reverse()
        .map((depth) => (
          <span
            key={depth}
            className={styles.leaf}
            style={{ '--depth': depth } as CSSProperties}
            data-kw-leaf
          />
        ))}
      <span className={styles.board} data-kw-board={board ? undefined : true}>
        {children}
        {/* Over the picture, not around it: the label on a cover is no part of a button's words. */}
        {board && (
          <button
            type="button"
            className={styles.press}
            aria-label={board.label}
            aria-expanded={board.open}
            onClick={board.onToggle}
            data-kw-board
          />
        )}
      </span>
      {/* Under the rest, and after it for whoever opened the board by keyboard. */}
      <span
        className={styles.page}
        data-kw-page
        data-turns={turns || undefined}
        aria-hidden={shown ? undefined : true}
        onClick={turns ? board.onToggle : undefined}
      >
        {shown ?? (
          <span className={styles.words} data-empty={empty || undefined}>
            <span className={styles.numeral}>{numeral}</span>
            {word}
          </span>
        )}
      </span>
    </>
  )
}
