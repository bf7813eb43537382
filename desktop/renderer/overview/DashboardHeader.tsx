import { useLayoutEffect, useRef, useState } from 'react'
import { Link } from 'react-router'
import { clamp } from '../../shared/plain/clamp'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import type { WornCover } from '../projects/covers/projectCovers'
import { StudyBook } from '../projects/covers/StudyBook'
import { methodName } from '../projects/methodName'
import { DeadlineLine } from '../projects/studyDate/DeadlineLine'
import { parseDay } from '../projects/studyDate/deadlineWords'
import { StudyDateDialog } from '../projects/studyDate/StudyDateDialog'
import styles from './Dashboard.module.css'
import type { useProjectActions } from './useProjectActions'

interface DashboardHeaderProps {
  project: ProjectDetailForScreens
  /** None until the covers of all studies are known. */
  cover: WornCover | undefined
  actions: ReturnType<typeof useProjectActions>
  /** None while a backup is being saved. */
  onBackup: (() => void) | undefined
}

/** Which study this is, and what can be done with the whole of it. */
export function DashboardHeader({ project, cover, actions, onBackup }: DashboardHeaderProps) {
  const { title, method_type, study_title, description } = project
  const [dating, setDating] = useState(false)
  const [identity, bookHeight] = useBookHeight()
  const about = [methodName(method_type), study_title || description].filter(Boolean)
  const menu = (
    <OptionsMenu label="Project actions">
      <button type="button" onClick={() => actions.rename(project)}>
        <Icon name="pencil" />
        Rename project
      </button>
      <button type="button" onClick={() => setDating(true)}>
        <Icon name="calendar" />
        {parseDay(project.deadline) ? 'Change the date…' : 'Set a date…'}
      </button>
      <button type="button" disabled={actions.isCopying} onClick={() => actions.duplicate(project)}>
        <Icon name="folder" />
        Duplicate project
      </button>
      <button type="button" disabled={!onBackup} onClick={onBackup}>
        <Icon name="shield" />
        Save backup
      </button>
      <Link to={`/projects/${project.id}/pseudonyms`}>
        <Icon name="eye" />
        Pseudonyms
      </Link>
      <Link to={`/projects/${project.id}/context`}>
        <Icon name="target" />
        Study context
      </Link>
    </OptionsMenu>
  )
  return (
    <header className={styles.header}>
      {cover && <StudyBook project={project} worn={cover} height={bookHeight} />}
      <div ref={identity} className={styles.identity}>
        <div className={styles.top}>
          <p className={styles.eyebrow}>Project overview</p>
          <button type="button" className={buttons.quiet} onClick={() => actions.rename(project)}>
            Edit project
          </button>
          <Link to="/settings" className={buttons.quiet}>
            Settings
          </Link>
          {menu}
        </div>
        <h1 className={styles.title}>
          <Title title={title} />
        </h1>
        <p className={styles.about}>{about.join(' · ')}</p>
        <DeadlineLine date={project.deadline} label={project.deadline_label} />
      </div>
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
  const [height, setHeight] = useState(72)
  useLayoutEffect(() => {
    const beside = words.current
    if (!beside) return
    const measure = () => setHeight(Math.round(clamp(beside.offsetHeight - 7, 64, 112)))
    const sizes = new ResizeObserver(measure)
    sizes.observe(beside)
    measure()
    return () => sizes.disconnect()
  }, [])
  return [words, height] as const
}

/** "Living with diagnosis | pilot" has a name and, more quietly, what sets it apart. */
function Title({ title }: { title: string }) {
  const bar = title.indexOf(' | ')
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
