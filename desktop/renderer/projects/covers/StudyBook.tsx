/*
 * Shows a study's cover as a book that opens at its list of interviews, next to a popover for
 * changing that cover. One open flag drives it: the cover's board toggles it, while a press
 * outside the holder or the Escape key clears it. Both children receive the same cover values, so
 * the popover works with the label, ribbon and count that the book shows.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { countOf } from '../../../shared/plain/countOf'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import { useOutsidePress } from '../../frame/menus/useOutsidePress'
import { announceProjectChange } from '../../frame/projectChanges'
import { parseDay } from '../studyDate/deadlineWords'
import { BookContents } from './BookContents'
import { CoverPopover } from './CoverPopover'
import { ProjectCover } from './ProjectCover'
import type { WornCover } from './projectCovers'
import styles from './StudyBook.module.css'

interface StudyBookProps {
  project: ProjectDetailForScreens
  worn: WornCover
  /** Pixels. */
  height: number
}

/** A study's book on its overview, which opens at its interviews. */
export function StudyBook({ project, worn, height }: StudyBookProps) {
  const { id, title, transcripts } = project
  const holder = useRef<HTMLDivElement>(null)
  const [open, setOpen] = useState(false)

  useOutsidePress(open, holder, holder, () => setOpen(false))
  // Focus goes back to the board only if it was inside the book; otherwise closing would pull it
  // away from another part of the screen.
  useEscape(open, () => {
    setOpen(false)
    if (!holder.current?.contains(document.activeElement)) return
    holder.current.querySelector<HTMLElement>('[data-kw-board]')?.focus()
  })

  // The ribbon depends on whether the deadline parses as a day, so a missing or unreadable one
  // gives no ribbon.
  const cover = {
    projectId: id,
    label: project.cover_label,
    ribbon: parseDay(project.deadline) !== null,
    interviews: transcripts.length,
  }
  return (
    <div ref={holder} className={styles.holder} style={{ height, width: 1.5 * height }}>
      <ProjectCover
        {...cover}
        coverId={worn.id}
        size="overview"
        opens
        board={{
          open,
          label: open
            ? 'Close the book'
            : `Open the book: ${countOf(transcripts.length, 'interview')}`,
          onToggle: () => setOpen(!open),
        }}
        contents={
          transcripts.length > 0 ? (
            <BookContents projectId={id} interviews={transcripts} most={height < 100 ? 3 : 5} />
          ) : undefined
        }
      />
      <CoverPopover
        {...cover}
        title={title}
        current={worn.id}
        derived={worn.derived}
        onChanged={announceProjectChange}
        className={styles.pencil}
      />
    </div>
  )
}

function useEscape(open: boolean, close: () => void): void {
  // An effect event sees the latest close function, so the listener need not be attached again on
  // each render. An Escape that another handler has already prevented leaves the book open.
  const press = useEffectEvent((event: KeyboardEvent) => {
    if (event.key === 'Escape' && !event.defaultPrevented) close()
  })
  useEffect(() => {
    if (!open) return
    document.addEventListener('keydown', press)
    return () => document.removeEventListener('keydown', press)
  }, [open])
}
