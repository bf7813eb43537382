/*
 * Draws the head of a project's page: its book, its title and date, and a menu for the whole
 * study. The words are measured in the browser, and their height decides that of the book beside
 * them. The dialog for the date is mounted only while `dating` is true, so each opening starts
 * from the project's present date.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import { clamp } from '../../shared/plain/clamp'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import type { WornCover } from './covers/projectCovers'
import { StudyBook } from './covers/StudyBook'
import styles from './Dashboard.module.css'
import { methodName } from './methodName'
import { DeadlineLine } from './studyDate/DeadlineLine'
import { parseDay } from './studyDate/deadlineWords'
import { StudyDateDialog } from './studyDate/StudyDateDialog'

interface DashboardHeaderProps {
  project: ProjectDetailForScreens
  /** None until the covers of all studies are known. */
  cover: WornCover | undefined
  /** None while a backup is being saved. */
  onBackup: (() => void) | undefined
}

/** Which study this is, and what can be done with the whole of it. */
export function DashboardHeader({ project, cover, onBackup }: DashboardHeaderProps) {
  const { title, method_type, study_title, description } = project
  const [dating, setDating] = useState(false)
  const [identity, bookHeight] = useBookHeight()
  // Empty parts drop out, so no dot stands beside nothing. The description is used only where
  // there is no study title.
  const about = [methodName(method_type), study_title || description].filter(Boolean)
  return (
    <header className={styles.header}>
      {cover && <StudyBook project={project} worn={cover} height={bookHeight} />}
      <div ref={identity} className={styles.identity}>
        <p className={styles.eyebrow}>Project overview</p>
        <h1 className={styles.title}>
          <Title title={title} />
        </h1>
        <p className={styles.about}>{about.join(' · ')}</p>
        <DeadlineLine date={project.deadline} label={project.deadline_label} />
      </div>
      <OptionsMenu label="Project actions">
        <button type="button" onClick={() => setDating(true)}>
          <Icon name="calendar" />
          {parseDay(project.deadline) ? 'Change the date…' : 'Set a date…'}
        </button>
        <button type="button" disabled={!onBackup} onClick={onBackup}>
          <Icon name="shield" />
          Save backup
        </button>
      </OptionsMenu>
      {dating && (
        <StudyDateDialog
          projectId={project.id}
          title={title}
          date={project.deadline}
          label={project.deadline_label}
          onClose={() => setDating(false)}
        />
      )}
    </header>
  )
}

/** A book as high as the words that it stands beside, in whole pixels. */
function useBookHeight() {
  const words = useRef<HTMLDivElement>(null)
  // Holds for the first render, when there is nothing to measure yet.
  const [height, setHeight] = useState(72)
  // A layout effect runs before the browser paints, so a book of the wrong height isn't seen
  // first.
  useLayoutEffect(() => {
    const beside = words.current
    if (!beside) return
    // Words 90 pixels high give a book of 83. At 60 the book would be 53 and is raised to 64; at
    // 200 it would be 193 and is held at 112.
    const measure = () => setHeight(Math.round(clamp(beside.offsetHeight - 7, 64, 112)))
    const sizes = new ResizeObserver(measure)
    sizes.observe(beside)
    // The observer first reports after this effect, so the height is also taken here at once.
    measure()
    return () => sizes.disconnect()
  }, [])
  // Without `as const` this would be an array in which each item could be the ref or the number.
  return [words, height] as const
}

/** "Living with diagnosis | pilot" has a name and, more quietly, what sets it apart. */
function Title({ title }: { title: string }) {
  const bar = title.indexOf(' | ')
  // No bar gives -1 and a bar at the very start gives 0; both titles are shown whole. "Living with
  // tea | pilot" has it at 15, so the name is the first 15 characters and the rest begins at 18.
  if (bar < 1) return title
  return (
    <>
      {title.slice(0, bar)}
      <span aria-hidden="true" className={styles.bar}>
        {' | '}
      </span>
      <span className={styles.aside}>{title.slice(bar + 3)}</span>
    </>
  )
}
