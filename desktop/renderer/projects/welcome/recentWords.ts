import type { MethodType } from '../../../shared/study/methodTypes'
import { loadStudioSession } from '../../studio/studioSession'
import { readLastProject } from '../lastProject'
import { daysUntil, shortDay } from '../studyDate/deadlineWords'

const SHORT_METHOD: Record<MethodType, string> = {
  ipa: 'IPA',
  reflexive_ta: 'Reflexive TA',
  framework: 'Framework analysis',
  grounded_theory: 'Grounded theory',
  narrative: 'Narrative analysis',
  content_analysis: 'Content analysis',
  general: 'General qualitative',
  custom: 'Custom',
  other: 'Mixed',
}

/** A method in a few words; an unknown one keeps its key. */
export const shortMethod = (method: string): string =>
  (SHORT_METHOD as Record<string, string>)[method] ?? method

/** The day of a stored time, as one would say it today. */
export function whenLabel(time: string, today: Date): string {
  const date = new Date(time)
  if (Number.isNaN(date.getTime())) return ''
  const days = daysUntil(today, date)
  if (days <= 0) return 'Today'
  return days === 1 ? 'Yesterday' : shortDay(date, today)
}

/** There is something to continue in a study with a studio session, and in the one open last. */
export const resumeCaption = (projectId: string): 'Continue' | 'Open' =>
  loadStudioSession(projectId).caseId.trim() || readLastProject() === projectId
    ? 'Continue'
    : 'Open'
