import { Link } from 'react-router'
import { countOf } from '../../shared/countOf'
import type { ProjectListItem } from '../../shared/projectRecords'
import { Icon } from '../frame/controls/Icon'
import text from '../frame/controls/text.module.css'
import menu from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { methodName } from './methodName'
import styles from './ProjectRow.module.css'

interface ProjectRowProps {
  project: ProjectListItem
  onRemove: (project: ProjectListItem) => void
}

export function ProjectRow({ project, onRemove }: ProjectRowProps) {
  const { id, title, study_title, method_type, interview_count } = project
  return (
    <li className={styles.row}>
      <Link to={`/projects/${id}`} className={styles.link}>
        <span className={styles.words}>
          <span className={styles.title}>{title}</span>
          <span className={styles.study}>{study_title || methodName(method_type)}</span>
          <span className={text.forSpeech}>{countOf(interview_count, 'interview')}</span>
        </span>
        <Icon name="chevronRight" />
      </Link>
      <OptionsMenu label={`Options for ${title}`}>
        <button type="button" className={menu.danger} onClick={() => onRemove(project)}>
          <Icon name="trash" />
          Delete project
        </button>
      </OptionsMenu>
    </li>
  )
}
