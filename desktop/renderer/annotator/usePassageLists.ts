import { useEffect, useEffectEvent, useState } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { PersonalTheme } from '../../shared/ipa/ipaThemes'
import { api } from '../frame/api'
import type { PassageSource } from './AnnotatorTarget'
import type { Draft } from './Draft'

/** A list that only helps: without it, a name is typed where it could have been chosen. */
function useList<Item>(isNeeded: boolean, load: () => Promise<Item[]>): Item[] {
  const [items, setItems] = useState<Item[]>([])
  const start = useEffectEvent(() => load().then(setItems, () => undefined))
  useEffect(() => {
    if (isNeeded) void start()
  }, [isNeeded])
  return items
}

const namesOf = (things: readonly { name: string }[]) => things.map(({ name }) => name)

/** What is saved in the study, as far as the open action needs it: the extracts of a large one are long. */
export function usePassageLists(source: PassageSource, draft: Draft, offersPets: boolean) {
  const { projectId, transcriptId } = source
  const { action, kind } = draft
  const linksPets = action === 'pet' || action === 'ipa_note'
  const needsExtracts = linksPets || kind === 'experiential' || offersPets
  const codes = useList(action === 'code', () => api.codebook.list(projectId))
  const themes = useList(action === 'theme', () => api.themes.list(projectId))
  const extracts = useList(needsExtracts, () => api.annotations.list(projectId))
  const pets = useList(linksPets, async () => (await api.ipa.list(projectId)).pets)

  const suggestions = (): string[] => {
    if (action === 'code') return namesOf(codes)
    if (action === 'theme') return namesOf(themes)
    return linksPets ? petNames(pets, extracts, transcriptId) : []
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
