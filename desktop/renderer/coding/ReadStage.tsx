import { Link } from 'react-router'
import type { AnalyticState } from '../../shared/analytic/analyticState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { ReflexiveCoding } from '../coding/reader/ReflexiveCoding'
import { useFamiliarisation } from '../coding/useFamiliarisation'
import type { OpenSource } from '../coding/useOpenSource'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { EmptyState } from '../frame/controls/EmptyState'
import { Toggles } from '../frame/controls/Toggles'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import type { StudioRoad } from '../studio/useWorkspace'
import { useAnnotations } from '../study/useStored'
import type { useStudioPlace } from './useStudioPlace'

interface ReadStageProps {
  project: ProjectDetail
  road: StudioRoad<AnalyticState>
  place: ReturnType<typeof useStudioPlace>
  openSource: OpenSource
  /** The studio's frame may fold away. */
  onFocusChange: (focus: boolean) => void
}

/** An interview being read, and coded or marked. */
export function ReadStage({ project, road, place, openSource, onFocusChange }: ReadStageProps) {
  const { caseId, mode, jump, change } = place
  const annotations = useAnnotations(project.id).value ?? []
  const familiarisation = useFamiliarisation(road, caseId, project.transcripts)
  if (!caseId) {
    return (
      <EmptyState
        title="Begin with an interview"
        action={
          <Link to={`/projects/${project.id}/transcripts`} className={buttons.primary}>
            Add an interview
          </Link>
        }
      >
        What is said in it is read and coded here.
      </EmptyState>
    )
  }
  const isNarrative = project.method_type === 'narrative'
  return (
    <ReflexiveCoding
      {...familiarisation}
      key={caseId}
      project={project}
      caseId={caseId}
      mode={mode}
      purpose={isNarrative ? 'passage' : 'code'}
      voiceLayer={isNarrative}
      lens={
        <Toggles
          label="Reading mode"
          names={{ familiarise: 'Familiarise', code: isNarrative ? 'Mark passages' : 'Code' }}
          value={mode}
          onChoose={(mode) => change({ mode })}
        />
      }
      identity={
        <InterviewSwitcher
          transcripts={project.transcripts}
          annotations={annotations}
          value={caseId}
          onChange={(caseId) => change({ caseId })}
        />
      }
      jump={jump}
      onJumped={() => change({ jump: undefined })}
      openSource={openSource}
      onFocusChange={onFocusChange}
      codePassage={(input) => api.analytic.code(project.id, input)}
    />
  )
}
