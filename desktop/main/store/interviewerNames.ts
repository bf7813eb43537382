import { getProjectMeta } from './projects'
import { getInterviewerProfile } from './settings'

/** Whoever may have asked the questions of a study, by all the names that it and the profile hold. */
export function interviewerNames(projectId: string): string[] {
  const { researcher_name, interviewer_name } = getProjectMeta(projectId)
  const names = [researcher_name, getInterviewerProfile().name, interviewer_name ?? '']
  return names.filter((name) => name.trim())
}
