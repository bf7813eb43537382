/*
 * Draws one study in the list of recent ones: a button that opens it or, during a rename, a plain
 * container around a text field. The parent decides which: the pencil asks through onRename, and
 * the field answers through onRenamed or onCancel. The pencil and the cover panel stand beside the
 * row, since a button may not hold another. The featured row adds what the study is about and a
 * caption for going on.
 */
import { useLayoutEffect, useRef } from 'react'
import { useNavigate } from 'react-router'
import { countOf } from '../../../shared/plain/countOf'
import type { ProjectListItem } from '../../../shared/study/projectRecords'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { InlineEdit } from '../../frame/controls/InlineEdit'
import text from '../../frame/controls/text.module.css'
import { useToday } from '../../frame/timeOfDay'
import { CoverPopover } from '../covers/CoverPopover'
import { ProjectCover } from '../covers/ProjectCover'
import type { WornCover } from '../covers/projectCovers'
import { DeadlineLine } from '../studyDate/DeadlineLine'
import { parseDay } from '../studyDate/deadlineWords'
import styles from './RecentRow.module.css'
import { resumeCaption, shortMethod, whenLabel } from './recentWords'

/**
 * The parent holds a single id for the study being renamed, so renaming is true for one row at a
 * time.
 */
interface RecentRowProps {
  project: ProjectListItem
  featured: boolean
  worn: WornCover
  renaming: boolean
  onRename: () => void
  onRenamed: (title: string) => void
  onCancel: () => void
}

export function RecentRow(props: RecentRowProps) {
  const { project, featured, worn, renaming, onRename } = props
  const { id, title, interview_count } = project
  const navigate = useNavigate()
  // Belongs to the pencil below, which is gone while the title is edited and is mounted anew
  // afterwards.
  const pencil = usePencilFocus(renaming)
  // Method and time each appear twice below, joined in the compact line and in places of their
  // own.
  const method = shortMethod(project.method_type)
  const when = whenLabel(project.updated_at, useToday())
  // Shared by the drawn cover and the panel that changes it, so that the two agree. The ribbon
  // goes by parseDay, as the words of DeadlineLine do: a date that can't be read brings neither.
  const cover = {
    projectId: id,
    label: project.cover_label,
    ribbon: parseDay(project.deadline) !== null,
    interviews: interview_count,
  }
  // A field has no place in a button, and a row that is being renamed leads nowhere.
  const Row = renaming ? 'div' : 'button'
  // Spreading false adds nothing, so the div gets no type and no click. Since Row changes its
  // element, React builds the whole row anew when a rename begins or ends.
  return (
    <li className={styles.item} data-inline-root data-featured={featured || undefined}>
      <Row
        className={styles.row}
        {...(!renaming && { type: 'button', onClick: () => navigate(`/projects/${id}`) })}
      >
        <ProjectCover {...cover} coverId={worn.id} size={featured ? 'featured' : 'row'} opens />
        <span className={styles.words}>
          {renaming ? (
            <InlineEdit
              autoFocus
              value={title}
              label={`Rename ${title}`}
              className={styles.title}
              onSave={props.onRenamed}
              onCancel={props.onCancel}
            />
          ) : (
            <span className={styles.title} title={title}>
              {title}
            </span>
          )}
          {featured && <About project={project} />}
          <DeadlineLine date={project.deadline} label={project.deadline_label} />
          <span className={text.forSpeech}>
            {project.cover_label && `Cover label: ${project.cover_label}. `}
            {countOf(interview_count, 'interview')}
          </span>
          <span className={styles.compact}>{[method, when].filter(Boolean).join(' · ')}</span>
        </span>
        <span className={styles.method}>
          <Icon name="transcript" />
          {method}
        </span>
        <span className={styles.when}>
          <Icon name="calendar" />
          {when}
        </span>
        <span className={styles.go}>
          {featured && resumeCaption(id)}
          <span className={styles.arrow}>
            <Icon name="chevronRight" size={14} />
          </span>
        </span>
      </Row>
      {!renaming && (
        <>
          <button
            ref={pencil}
            type="button"
            className={`${buttons.icon} ${styles.rename}`}
            aria-label={`Rename ${title}`}
            title={`Rename ${title}`}
            onClick={onRename}
          >
            <Icon name="pencil" size={14} />
          </button>
          <CoverPopover
            {...cover}
            title={title}
            current={worn.id}
            derived={worn.derived}
            className={styles.coverPencil}
          />
        </>
      )}
    </li>
  )
}

/** What the study is about, and whose it is. */
function About({ project }: { project: ProjectListItem }) {
  // Trimmed first, so that a name of nothing but spaces counts as none and “Last worked on by”
  // doesn't stand alone.
  const researcher = project.researcher_name.trim()
  const parts = [project.description.trim(), researcher && `Last worked on by ${researcher}`]
  // Empty parts drop out before joining: the description “Tea” without a name gives “Tea”, with no
  // dot after it.
  const words = parts.filter(Boolean).join(' · ')
  // With neither part, words is an empty text, for which React draws nothing.
  return (
    words && (
      <span className={styles.about} title={words}>
        {words}
      </span>
    )
  )
}

/** A title that has been changed gives the focus back to its pencil. */
function usePencilFocus(renaming: boolean) {
  const pencil = useRef<HTMLButtonElement>(null)
  // Begins with the present value, so that a row which first appears outside a rename doesn't take
  // the focus.
  const before = useRef(renaming)
  // A layout effect runs once the new pencil is in the document and its ref is set, yet before the
  // browser paints.
  useLayoutEffect(() => {
    const ended = before.current && !renaming
    before.current = renaming
    // When the focused field is removed, the focus falls to the body. If it is anywhere else, the
    // researcher has already moved on, and taking it back would interrupt them.
    if (ended && document.activeElement === document.body) pencil.current?.focus()
  }, [renaming])
  return pencil
}
