/*
 * Hands a study's transcripts and its stored annotations to an `InterviewSwitcher`; while the
 * annotations have no value yet it gets an empty list, and the remaining props pass through as
 * they came.
 */
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useAnnotations } from '../study/useStored'
import { InterviewSwitcher, type InterviewSwitcherProps } from './InterviewSwitcher'

interface StudyInterviewSwitcherProps
  extends Omit<InterviewSwitcherProps, 'transcripts' | 'annotations'> {
  project: ProjectDetail
}

/** An `InterviewSwitcher` for all interviews of a study. */
export const StudyInterviewSwitcher = ({ project, ...switcher }: StudyInterviewSwitcherProps) => (
  <InterviewSwitcher
    {...switcher}
    transcripts={project.transcripts}
    annotations={useAnnotations(project.id).value ?? []}
  />
)
