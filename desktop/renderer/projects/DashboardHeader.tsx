import type { ProjectDetailForScreens } from '../../shared/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import styles from './Dashboard.module.css'
import { methodName } from './methodName'

interface DashboardHeaderProps {
  project: ProjectDetailForScreens
  onBackup: () => void
}

/** Which study this is, and what can be done with the whole of it. */
export function DashboardHeader({ project, onBackup }: DashboardHeaderProps) {
  const { title, method_type, study_title, description } = project
  const about = [methodName(method_type), study_title || description].filter(Boolean)
  return (
    <header className={styles.header}>
      <div className={styles.identity}>
        <p className={styles.eyebrow}>Project overview</p>
        <h1 className={styles.title}>
          <Title title={title} />
        </h1>
        <p className={styles.about}>{about.join(' · ')}</p>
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
