import type { PersonalTheme } from '../../shared/ipa/ipaThemes'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { whoseInterview } from '../../shared/speakers/whoseInterview'
import { recordIn } from '../study/recordIn'
import type { StudioDesk } from './StudioDesk'

/** Whose personal theme it is. An older one, which names no interview, only remembers the name; it can be empty. */
export function petOwner(
  { project }: Pick<StudioDesk, 'project'>,
  { transcript_id, participant_pseudonym }: PersonalTheme,
): string {
  const interview = recordIn(project.transcripts, transcript_id)
  if (interview) return whoseInterview(interview)
  return isStandInName(participant_pseudonym) ? '' : participant_pseudonym
}
