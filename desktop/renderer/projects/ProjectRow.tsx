/*
 * Draws one project of the library as a link with its cover, titles and deadline, and beside it
 * the cover picker and an options menu. The worn cover comes from the list; label, ribbon and date
 * come from the project record. The menu opens the picker through a ref and the date dialog
 * through local state, and hands a deletion up to the list's owner.
 */
import { useRef, useState } from 'react'
import { Link } from 'react-router'
import { countOf } from '../../shared/plain/countOf'
import type { ProjectListItem } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import text from '../frame/controls/text.module.css'
import type { HoverPopoverHandle } from '../frame/menus/HoverPopover'
import menu from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { CoverPopover } from './covers/CoverPopover'
import { ProjectCover } from './covers/ProjectCover'
import type { WornCover } from './covers/projectCovers'
import { methodName } from './methodName'
import styles from './ProjectRow.module.css'
import { DeadlineLine } from './studyDate/DeadlineLine'
import { parseDay } from './studyDate/deadlineWords'
import { StudyDateDialog } from './studyDate/StudyDateDialog'

interface ProjectRowProps {
  project: ProjectListItem
  worn: WornCover
  onRemove: (project: ProjectListItem) => void
}

/**
 * The picker and the menu stand beside the link, not in it, so pressing them doesn't open the
 * project. The cover is hidden from screen readers here, so the link repeats its label and the
 * number of interviews as text for speech.
 */
export function ProjectRow(props: ProjectRowProps) {
  const { project, worn, onRemove } = props
  const { id, title, study_title, method_type, interview_count } = project
  // The dialog is mounted only while this is true, so it starts afresh from the project's date at
  // each opening.
  const [dating, setDating] = useState(false)
  // Lets the menu's “Change cover…” open the same panel as the pencil. It is null until the picker
  // is mounted, hence the optional call.
  const chooser = useRef<HoverPopoverHandle>(null)
  // A deadline that doesn't parse to a day counts as none: no ribbon, and the menu says “Set a
  // date…”.
  const dated = parseDay(project.deadline) !== null
  // Shared by the row's cover and the picker, so both show the same label and ribbon.
  const cover = { projectId: id, label: project.cover_label, ribbon: dated }
  return (
    <li className={styles.row}>
      <Link to={`/projects/${id}`} className={styles.link}>
        <ProjectCover {...cover} coverId={worn.id} interviews={interview_count} size="row" opens />
        <span className={styles.words}>
          <span className={styles.title}>{title}</span>
          <span className={styles.study}>{study_title || methodName(method_type)}</span>
          <DeadlineLine date={project.deadline} label={project.deadline_label} />
          <span className={text.forSpeech}>
            {project.cover_label && `Cover label: ${project.cover_label}. `}
            {countOf(interview_count, 'interview')}
          </span>
        </span>
        <Icon name="chevronRight" />
      </Link>
      <CoverPopover
        {...cover}
        ref={chooser}
        title={title}
        current={worn.id}
        derived={worn.derived}
        interviews={interview_count}
        className={styles.pencil}
      />
      <OptionsMenu label={`Options for ${title}`}>
        <button type="button" onClick={() => chooser.current?.open()}>
          <Icon name="grid" />
          Change cover…
        </button>
        <button type="button" onClick={() => setDating(true)}>
          <Icon name="calendar" />
          {dated ? 'Change the date…' : 'Set a date…'}
        </button>
        <button type="button" className={menu.danger} onClick={() => onRemove(project)}>
          <Icon name="trash" />
          Delete project
        </button>
      </OptionsMenu>
      {dating && (
        <StudyDateDialog
          projectId={id}
          title={title}
          date={project.deadline}
          label={project.deadline_label}
          onClose={() => setDating(false)}
        />
      )}
    </li>
  )
}
