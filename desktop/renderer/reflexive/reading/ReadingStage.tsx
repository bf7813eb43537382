import { Link } from 'react-router'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { CodeCollection } from '../codes/CodeCollection'
import type { StageHost } from '../StageHost'
import { InterviewReader } from './InterviewReader'

/** An interview, to get to know it or to code it. What a code gathers in the study can stand in its place. */
export function ReadingStage(host: StageHost) {
  const { project, stage, reading } = host
  if (!reading.caseId) {
    return (
      <EmptyState
        title="Begin with a source"
        action={
          <Link to={`/projects/${project.id}/transcripts`} className={buttons.primary}>
            Add an interview
          </Link>
        }
      >
        Add a recording and transcribe it to begin reading.
      </EmptyState>
    )
  }
  const isCovered = stage === 'code' && reading.isCollectionOpen
  return (
    <>
      {isCovered && <CodeCollection {...host} />}
      <InterviewReader key={reading.caseId} {...host} isCovered={isCovered} />
    </>
  )
}
