import { useMemo } from 'react'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { participantNameOf } from '../../shared/speakers/participantName'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { participantColour } from '../audio/participantColour'
import { interviewLabel, type NamingExtracts, participantOf } from './interviewLabel'

interface NamedInterview {
  interview: TranscriptMeta
  label: string
  participant: string
  color: string
}

/** Looked up once: in a large study, there are thousands of extracts to search for each interview. */
export const useNamedInterviews = (
  interviews: readonly TranscriptMeta[],
  extracts: NamingExtracts,
) =>
  useMemo(
    () =>
      interviews.map((interview): NamedInterview => {
        const participant = participantOf(interview.id, interviews, extracts)
        const label = interviewLabel(interview.id, interviews, extracts)
        return { interview, label, participant, color: participantColour(interview, participant) }
      }),
    [interviews, extracts],
  )

export type SwitcherVariant = 'bar' | 'title' | 'folded'

/** What the switcher itself says, given the participant's name if the screen knows it. */
export function switcherName(
  { interview, label, participant }: NamedInterview,
  variant: SwitcherVariant,
  extracts: NamingExtracts,
  known = '',
): string {
  if (variant === 'folded') return known || participant || label
  const name = variant === 'title' ? known || participantNameOf(interview.id, [], extracts) : known
  return name ? `${name}’s interview` : label
}

/** Who speaks in an interview that is offered, where its label doesn't say so. */
export function switcherDetail(
  { label, participant }: NamedInterview,
  variant: SwitcherVariant,
): string | undefined {
  const isNoName = variant === 'title' && isStandInName(participant)
  return participant === label || isNoName ? undefined : participant
}
