/*
 * Joins four stored lists of a study into the targets that an entry can be linked to, and the
 * first read error into a message. A single missing list keeps the targets empty, so a half-read
 * study offers none.
 */
import { useMemo } from 'react'
import { useAnnotations, useCodes, useIpaThemes, useThemes } from '../../study/useStored'
import { type LinkTarget, linkTargets } from './linkTargets'

/**
 * One shared array, so the targets keep their identity between renders while there are none.
 */
const NONE: readonly LinkTarget[] = []

/** What the entries of a study can be linked to; nothing before all of it is read. */
export function useLinkTargets(projectId: string) {
  const ipa = useIpaThemes(projectId)
  const codes = useCodes(projectId)
  const themes = useThemes(projectId)
  const annotations = useAnnotations(projectId)
  const targets = useMemo(() => {
    const [names, marks] = [ipa.value, annotations.value]
    return names && codes.value && themes.value && marks
      ? linkTargets(projectId, {
          ...names,
          codes: codes.value,
          themes: themes.value,
          annotations: marks,
        })
      : NONE
  }, [projectId, ipa.value, codes.value, themes.value, annotations.value])
  const error = [ipa, codes, themes, annotations].find((each) => each.error)?.error
  return { targets, error: error && `Analysis links could not be loaded. ${error}` }
}
