import type { ProjectDetailForScreens } from '../../shared/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { announceProjectChange } from '../frame/projectChanges'
import { CoverPopover } from './covers/CoverPopover'
import { ProjectCover } from './covers/ProjectCover'
import type { StudyCover } from './covers/useStudyCover'
import styles from './Dashboard.module.css'
import { methodName } from './methodName'
import { DeadlineLine } from './studyDate/DeadlineLine'
import { parseDay } from './studyDate/deadlineWords'

interface DashboardHeaderProps {
  project: ProjectDetailForScreens
  /** None until the covers of all studies are known. */
  cover: StudyCover | undefined
  onBackup: () => void
}

/** Which study this is, and what can be done with the whole of it. */
export function DashboardHeader({ project, cover, onBackup }: DashboardHeaderProps) {
  const { title, method_type, study_title, description } = project
  const about = [methodName(method_type), study_title || description].filter(Boolean)
  return (
    <header className={styles.header}>
      <div className={styles.cover}>{cover && <Cover project={project} cover={cover} />}</div>
      <div className={styles.identity}>
        <p className={styles.eyebrow}>Project overview</p>
        <h1 className={styles.title}>
          <Title title={title} />
        </h1>
        <p className={styles.about}>{about.join(' · ')}</p>
        <DeadlineLine date={project.deadline} label={project.deadline_label} />
      </div>
      <OptionsMenu label="Project actions">
        <button type="button" onClick={onBackup}>
          <Icon name="shield" />
          Save backup
        </button>
      </OptionsMenu>
    </header>
  )
}

function Cover({ project, cover }: { project: ProjectDetailForScreens; cover: StudyCover }) {
  const study = {
    projectId: project.id,
    label: project.cover_label,
    ribbon: parseDay(project.deadline) !== null,
    interviews: project.transcripts.length,
  }
  return (
    <>
      <ProjectCover {...study} coverId={cover.id} size="overview" opens />
      <CoverPopover
        {...study}
        title={project.title}
        current={cover.id}
        derived={cover.derived}
        onChanged={announceProjectChange}
        className={styles.pencil}
      />
    </>
  )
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
