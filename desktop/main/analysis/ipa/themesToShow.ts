import type { IpaStore, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { byId } from '../../../shared/plain/byId'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import { shownStudy } from '../../export/interviewLabel'
import { nameCheck } from '../../export/nameCheck'
import type { TextFilter } from '../coding/exportAnnotations'
import { listIpa } from './ipaThemes'

/** The themes for an export, which still passes each text through its filter. Their participants are those of today. */
export function themesToShow(projectId: string, filter: TextFilter): IpaStore {
  const { pets, ...themes } = listIpa(projectId)
  const study = shownStudy(projectId, filter.pseudonymises)
  const interviews = byId(study.transcripts)
  const mayTell = nameCheck(projectId, filter.pseudonymises)
  function participantOf({ transcript_id, participant_pseudonym }: PersonalTheme): string {
    const interview = interviews.get(transcript_id)
    if (interview) return whoseInterview(interview)
    // An older theme remembers nothing else.
    return mayTell(participant_pseudonym, { pseudonymised: false })
      ? participant_pseudonym
      : 'Participant'
  }
  const shown = pets.map((pet) => ({ ...pet, participant_pseudonym: participantOf(pet) }))
  return { ...themes, pets: shown }
}
