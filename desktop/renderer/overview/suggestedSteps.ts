/*
 * Builds at most one step each for listening back, pseudonymising and a first reflection, in that
 * order. The two interview steps carry the interview's id in their key, so a key that was
 * dismissed hides the step for that interview and no other.
 */
import { participantStatus } from '../../shared/interviews/participantStatus'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { SuggestedStep } from './nextSteps'

/** What follows from where the interviews and the diary of a study stand, the first of each kind. */
export function suggestedSteps(
  { id: projectId, transcripts }: Pick<ProjectDetail, 'id' | 'transcripts'>,
  /** How many passages of each interview are saved. */
  passages: Readonly<Record<string, number>>,
  isReflectionDue: boolean,
): SuggestedStep[] {
  const base = `/projects/${projectId}`
  const steps: SuggestedStep[] = []
  // An interview that is missing from `passages` counts as having none saved, the same as a count
  // of 0. The first match in the order of `transcripts` wins.
  const firstAt = (key: string) =>
    transcripts.find(
      ({ id, pseudonymised, status }) =>
        participantStatus(pseudonymised, status, (passages[id] ?? 0) > 0).key === key,
    )

  const draft = firstAt('first-draft')
  if (draft) {
    steps.push({
      key: `listen-back-${draft.id}`,
      text: `Listen back to ${draft.title || 'the untitled interview'}`,
      to: `${base}/transcript/${draft.id}`,
    })
  }
  const named = firstAt('needs-pseudonymisation')
  if (named) {
    steps.push({
      key: `pseudonymise-${named.id}`,
      text: `Pseudonymise ${named.title || 'the untitled interview'}`,
      to: `${base}/pseudonyms?interview=${named.id}`,
    })
  }
  if (isReflectionDue) {
    steps.push({
      key: 'first-reflection',
      text: 'Write your first reflection',
      to: `${base}/diary`,
    })
  }
  return steps
}
