import { useEffect } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { PersonalTheme } from '../../shared/ipa/ipaThemes'
import { useAnnotations, useIpaThemes } from '../study/useStored'
import { type StudioDesk, useDesk } from './StudioDesk'

/** The interview that a personal theme belongs to: its own, else that of its first extract; empty for none. */
export const petCaseId = (
  name: string,
  pets: readonly PersonalTheme[],
  annotations: readonly Annotation[],
): string =>
  pets.find((pet) => pet.name === name)?.transcript_id ||
  (annotations.find(({ pet }) => pet === name)?.transcript_id ?? '')

/** The interview that all of the studio works on, whatever it shows; empty in a study without interviews. */
export function useCase(desk: StudioDesk): { caseId: string; isOwnPet: boolean } {
  const { id, transcripts } = desk.project
  const selection = useDesk(desk, (state) => state.selection)
  const lastCase = useDesk(desk, (state) => state.lastCase)
  const annotations = useAnnotations(id).value ?? []
  const { pets } = useIpaThemes(id).value ?? { pets: [] }
  const petCase = selection?.kind === 'pet' ? petCaseId(selection.id, pets, annotations) : ''
  useEffect(() => {
    if (petCase) desk.set({ lastCase: petCase })
  }, [desk, petCase])
  return { caseId: petCase || lastCase || (transcripts[0]?.id ?? ''), isOwnPet: petCase !== '' }
}
