import type { IpaStore } from '../../../shared/ipa/ipaThemes'
import { participantToShow } from '../../export/participantToShow'
import type { TextFilter } from '../coding/exportAnnotations'
import { listIpa } from './ipaThemes'

/** The themes for an export, which still passes each text through its filter. */
export function themesToShow(projectId: string, filter: TextFilter): IpaStore {
  const { pets, ...themes } = listIpa(projectId)
  const toShow = participantToShow(projectId, filter)
  const shown = pets.map((pet) => ({
    ...pet,
    participant_pseudonym: toShow(pet.participant_pseudonym, pet.transcript_id),
  }))
  return { ...themes, pets: shown }
}
