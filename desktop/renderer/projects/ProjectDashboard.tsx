/*
 * Shows the stored project list and carries out what its rows and header ask for: deletion,
 * restoring from a backup, and the way to a new project. The dashboard holds the messages and
 * passes its remove function down through the rows, whose menus call it with their project. Both
 * actions clear the old messages, wait for the main work, then report a result or an error.
 */
import { useMemo, useState } from 'react'
import { Link, useNavigate } from 'react-router'
import type { ProjectListItem } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { EmptyState } from '../frame/controls/EmptyState'
import { Icon } from '../frame/controls/Icon'
import { InSight } from '../frame/controls/InSight'
import { Notice } from '../frame/controls/Notice'
import { PageHeader } from '../frame/controls/PageHeader'
import { Waiting } from '../frame/controls/Waiting'
import { friendlyError } from '../frame/errorWords'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { Page } from '../frame/Page'
import { useRowsInTurn } from '../frame/useRowsInTurn'
import { useSlowRequest } from '../frame/useSlowRequest'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { ListError } from '../interviews/ListError'
import { ReadState } from '../study/ReadState'
import { useProjectList } from '../study/useStored'
import { confirmProjectDeletion } from './confirmProjectDeletion'
import { coverFinder } from './covers/projectCovers'
import { libraryPlace } from './libraryPlace'
import styles from './ProjectDashboard.module.css'
import { ProjectRow } from './ProjectRow'
import { useDeleteProject } from './useDeleteProject'

/** Every project on this computer, most recently updated first. */
export function ProjectDashboard() {
  // The value is missing until a list has been read, which is not the same as an empty list: the
  // first shows the reading state, the second the invitation to create a project.
  const stored = useProjectList()
  const projects = stored.value
  const [error, setError] = useState('')
  const [notice, setNotice] = useState('')
  const [isRestoring, setRestoring] = useState(false)
  // A failed request made through ask reports here, which is why restore has no catch of its own.
  const { ask, isHere } = useSlowRequest(({ failure }) => setError(failure))
  const deleteProject = useDeleteProject()
  const navigate = useNavigate()

  // Asks first and touches nothing on a no, so messages from an earlier action survive a declined
  // question. Only after a yes are they cleared and the deletion begun.
  async function remove({ id, title }: ProjectListItem) {
    if (!(await confirmProjectDeletion(title))) return
    setError('')
    setNotice('')
    try {
      const deleted = await deleteProject(id)
      // The title comes from the deletion's answer, not from the row that was clicked.
      setNotice(`“${deleted.title}” was deleted from this computer.`)
    } catch (failure) {
      setError(friendlyError(failure))
      // Reads the list again after a failure, so that the rows follow what is stored. It isn't
      // awaited, as the error is already set.
      void stored.reload()
    }
  }

  async function restore() {
    setError('')
    setNotice('')
    // Disables the menu's restore button and shows the waiting line until ask has settled.
    setRestoring(true)
    const restored = await ask(api.project.restore(), 'The project could not be restored.')
    setRestoring(false)
    // A restore can take long, so isHere is asked after the wait, just before the page would
    // change. A failed restore gives no project to go to.
    if (restored && isHere()) navigate(`/projects/${restored.projectId}`)
  }

  const actions = (
    <>
      <OptionsMenu label="Project library options">
        <button type="button" disabled={isRestoring} onClick={restore}>
          <Icon name="folder" />
          Restore from backup
        </button>
      </OptionsMenu>
      <Link to="/projects/new" className={buttons.primary}>
        <Icon name="plus" />
        New project
      </Link>
    </>
  )
  return (
    <Page>
      <PageHeader
        title="Projects"
        subtitle="A place for each study’s interviews and analysis."
        actions={actions}
      />
      <div className={styles.parts}>
        {error && <ListError text={error} />}
        {notice && (
          <InSight>
            <Notice tone="ok">{notice}</Notice>
          </InSight>
        )}
        {isRestoring && <Waiting>Restoring a project. It opens when it is ready.</Waiting>}
        {!projects && <ReadState of={[stored]} waiting="Opening projects…" />}
        {projects?.length === 0 && (
          <EmptyState
            title="Your next study starts here"
            action={
              <Link to="/projects/new" className={buttons.button}>
                Create your first project
              </Link>
            }
          >
            Create a project, add an interview and begin exploring.
          </EmptyState>
        )}
        {projects && <ProjectRows projects={projects} onRemove={remove} />}
      </div>
    </Page>
  )
}

interface ProjectRowsProps {
  projects: ProjectListItem[]
  onRemove: (project: ProjectListItem) => void
}

function ProjectRows({ projects, onRemove }: ProjectRowsProps) {
  // Called on each render, also when its result is passed over below, because hooks must run in
  // the same order each time.
  const inTurn = useRowsInTurn(projects)
  // Whoever comes back to the middle of the list needs all of it at once.
  const rows = libraryPlace() > 0 ? projects : inTurn
  // Worked out from the whole list, not from the rows drawn so far, so a cover doesn't depend on
  // how many rows are out yet.
  const coverOf = useMemo(() => coverFinder(projects), [projects])
  const steady = useSteadyFocus<HTMLUListElement>()
  return (
    <ul {...steady}>
      {rows.map((project) => (
        <ProjectRow
          key={project.id}
          project={project}
          worn={coverOf(project.id)}
          onRemove={onRemove}
        />
      ))}
    </ul>
  )
}
