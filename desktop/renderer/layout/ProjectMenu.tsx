/*
 * Offers to rename, copy or delete the project that is shown. `entry` ties each button to the
 * project of its render, and each action asks before anything changes. The copying itself is left
 * to `onDuplicate`, while deletion is carried out here and ends in the library.
 */
import { useNavigate } from 'react-router'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { confirmDialog, messageDialog } from '../frame/dialogs/confirmDialog'
import { friendlyError } from '../frame/errorWords'
import menu from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { askForTitle } from '../projects/askForTitle'
import { confirmProjectDeletion } from '../projects/confirmProjectDeletion'
import { useDeleteProject } from '../projects/useDeleteProject'

interface ProjectMenuProps {
  /** None while it is being read: nothing can be chosen then. */
  project: ProjectMeta | undefined
  /** None while a project is being copied. */
  onDuplicate: ((project: ProjectMeta) => void) | undefined
  /**
   * Reads the project again, after a new name or a deletion that failed.
   */
  reload: () => Promise<void>
}

/** Each action keeps to the project it was chosen for, whatever the shell shows by the time of the answer. */
export function ProjectMenu({ project, onDuplicate, reload }: ProjectMenuProps) {
  const deleteProject = useDeleteProject()
  const navigate = useNavigate()

  const rename = (project: ProjectMeta) => askForTitle('Project name:', project, reload)

  // Only asks and hands on. `onDuplicate` may be undefined, and then a confirmed question has no
  // effect.
  async function duplicate(project: ProjectMeta) {
    const confirmed = await confirmDialog({
      title: `Duplicate “${project.title}”?`,
      body: 'Its audio, transcripts, codes, quotations and notes are copied into a new project of its own on this Mac.',
      confirmLabel: 'Duplicate',
    })
    if (confirmed) onDuplicate?.(project)
  }

  async function remove({ id, title }: ProjectMeta) {
    if (!(await confirmProjectDeletion(title))) return
    try {
      // A failure skips the navigation, so the user stays with the project that is still there.
      await deleteProject(id)
      navigate('/projects')
    } catch (failure) {
      messageDialog('The project could not be deleted.', friendlyError(failure))
      // Not awaited, and started while the message is still open: what the shell shows may no
      // longer match what is stored.
      void reload()
    }
  }

  // Without a project the button is disabled and its handler does nothing either. The entry for
  // copying sets `disabled` again after the spread, which wins, to add its own condition.
  const entry = (action: (project: ProjectMeta) => void) => ({
    type: 'button' as const,
    disabled: !project,
    onClick: () => project && action(project),
  })
  return (
    <OptionsMenu label="Project options">
      <button {...entry(rename)}>
        <Icon name="pencil" />
        Rename project…
      </button>
      <button {...entry(duplicate)} disabled={!project || !onDuplicate}>
        <Icon name="transcript" />
        Duplicate project
      </button>
      <button {...entry(remove)} className={menu.danger}>
        <Icon name="trash" />
        Delete project…
      </button>
    </OptionsMenu>
  )
}
