import type { Annotation } from '../../shared/coding/annotations'
import type { PersonalTheme } from '../../shared/ipa/ipaThemes'
import { useAnnotations, useCodes, useIpaThemes, useThemes } from '../study/useStored'
import type { PassageSource } from './AnnotatorTarget'
import type { Draft } from './Draft'

const namesOf = (things: readonly { name: string }[] = []) => things.map(({ name }) => name)

/**
 * What is saved in the study, as far as the open action needs it: the extracts of a large one are long. These
 * lists only help: without them, a name is typed where it could have been chosen.
 */
export function usePassageLists(source: PassageSource, draft: Draft, offersPets: boolean) {
  const { projectId, transcriptId } = source
  const { action, kind } = draft
  const linksPets = action === 'pet' || action === 'ipa_note'
  const needsExtracts = linksPets || kind === 'experiential' || offersPets
  const studyFor = (isNeeded: boolean) => (isNeeded ? projectId : undefined)
  const { value: codes } = useCodes(studyFor(action === 'code'))
  const { value: themes } = useThemes(studyFor(action === 'theme'))
  const { value: extracts = [] } = useAnnotations(studyFor(needsExtracts))
  const { value: ipaThemes } = useIpaThemes(studyFor(linksPets))

  const suggestions = (): string[] => {
    if (action === 'code') return namesOf(codes)
    if (action === 'theme') return namesOf(themes)
    return linksPets ? petNames(ipaThemes?.pets ?? [], extracts, transcriptId) : []
  }
  return { extracts, suggestions: suggestions() }
}

/** Themes of this interview or of none, then those that only extracts name. */
function petNames(
  pets: readonly PersonalTheme[],
  extracts: readonly Annotation[],
  transcriptId: string,
): string[] {
  const own = pets.filter((pet) => !pet.transcript_id || pet.transcript_id === transcriptId)
  return [...new Set([...namesOf(own), ...extracts.flatMap(({ pet }) => pet || [])])]
}
