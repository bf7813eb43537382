import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useAnnotations } from '../study/useStored'
import { InterviewSwitcher, type InterviewSwitcherProps } from './InterviewSwitcher'

interface InterviewChoiceProps extends Omit<InterviewSwitcherProps, 'transcripts' | 'annotations'> {
  project: ProjectDetail
}

/** Moves among all interviews of a study. */
export const InterviewChoice = ({ project, ...switcher }: InterviewChoiceProps) => (
  <InterviewSwitcher
    {...switcher}
    transcripts={project.transcripts}
    annotations={useAnnotations(project.id).value ?? []}
  />
)
