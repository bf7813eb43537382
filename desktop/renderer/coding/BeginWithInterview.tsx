/*
 * Fills the empty screen with a link to the study's transcripts, worded by whether interviews are
 * already on their way.
 */
import { Link } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { EmptyState } from '../frame/controls/EmptyState'
import { awaitsInterviews } from '../interviews/recordings'
import { useProject } from '../study/useStored'

interface BeginWithInterviewProps {
  projectId: string
  children?: string
}

/** For a study that has nothing to read yet. */
export function BeginWithInterview({
  projectId,
  children = 'What is said in it is read and coded here.',
}: BeginWithInterviewProps) {
  const project = useProject(projectId).value
  // A project that has not been loaded counts as having nothing to come, so the link says “Add an
  // interview” until the stored project proves otherwise.
  const areToCome = project !== undefined && awaitsInterviews(project)
  return (
    <EmptyState
      title="Begin with an interview"
      action={
        <Link to={`/projects/${projectId}/transcripts`} className={buttons.primary}>
          {areToCome ? 'Go to Interviews' : 'Add an interview'}
        </Link>
      }
    >
      {areToCome ? 'It can be read here as soon as its recording is transcribed.' : children}
    </EmptyState>
  )
}
