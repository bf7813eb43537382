import { Link } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { EmptyState } from '../frame/controls/EmptyState'

interface BeginWithInterviewProps {
  projectId: string
  children?: string
}

/** For a study that has nothing to read yet. */
export const BeginWithInterview = ({
  projectId,
  children = 'What is said in it is read and coded here.',
}: BeginWithInterviewProps) => (
  <EmptyState
    title="Begin with an interview"
    action={
      <Link to={`/projects/${projectId}/transcripts`} className={buttons.primary}>
        Add an interview
      </Link>
    }
  >
    {children}
  </EmptyState>
)
