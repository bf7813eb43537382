import type { ReactNode } from 'react'
import { Link } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { WorkspaceBarEnd, WorkspaceQuestion } from '../studio/WorkspaceBar'
import { useStudyContext } from '../study/useStored'
import type { Stage } from './stages'

const BESIDE_THE_WORK: [stage: Stage, label: string][] = [
  ['home', 'Overview'],
  ['orientation', 'Study context'],
]

interface AnalyticBarProps {
  projectId: string
  stage: Stage
  onOpen: (stage: Stage) => void
  /** Of the present stage. */
  tools: ReactNode
}

/** The ways out of the work, what the study asks, and how the present stage is shown. */
export function AnalyticBar({ projectId, stage, onOpen, tools }: AnalyticBarProps) {
  return (
    <>
      {BESIDE_THE_WORK.map(([id, label]) => (
        <button
          key={id}
          type="button"
          className={buttons.quiet}
          aria-pressed={stage === id}
          onClick={() => onOpen(id)}
        >
          {label}
        </button>
      ))}
      <WorkspaceQuestion text={useStudyContext(projectId).value?.research_question} />
      <WorkspaceBarEnd>
        {tools}
        {stage === 'write' && (
          <Link
            to={`/projects/${projectId}/export`}
            title="Your writing and explicitly chosen evidence"
            className={buttons.button}
          >
            Open exports
          </Link>
        )}
      </WorkspaceBarEnd>
    </>
  )
}
