import { useLayoutEffect, useMemo, useState } from 'react'
import type { IpaStore } from '../../../shared/ipa/ipaThemes'
import { recordIn } from '../../study/recordIn'
import { stored } from '../../study/stored'
import { useAnnotations, useIpaThemes } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import type { ThemeSelection } from '../StudioState'
import { type OpenTheme, openTheme } from './openTheme'

/** The theme that is selected; none until it has been read. */
export function useOpenTheme(desk: StudioDesk, selection: ThemeSelection): OpenTheme | undefined {
  const { kind, id: name } = selection
  const { transcripts } = desk.project
  const themes = useIpaThemes(desk.project.id).value
  const annotations = useAnnotations(desk.project.id).value
  const isRenamed = useRenames(desk, selection, themes)
  const theme = useMemo(
    () => themes && annotations && openTheme({ kind, name }, themes, annotations, transcripts),
    [kind, name, themes, annotations, transcripts],
  )
  const [before, keep] = useState(theme)
  if (!isRenamed && theme !== before) keep(theme)
  return isRenamed ? before : theme
}

/** Whoever renames a theme, or undoes that, takes its page along. Answers whether it still has to follow. */
function useRenames(
  desk: StudioDesk,
  selection: ThemeSelection,
  themes: IpaStore | undefined,
): boolean {
  const { kind, id: name } = selection
  const records: readonly { id: string; name: string }[] | undefined =
    kind === 'pet' ? themes?.pets : themes?.gets
  const [id, setId] = useState<string>()
  const named = records?.find((theme) => theme.name === name)
  if (named && id === undefined) setId(named.id)
  const nameNow = recordIn(records, id)?.name ?? name
  const isRenamed = nameNow !== name
  const projectId = desk.project.id
  useLayoutEffect(() => {
    if (!isRenamed) return
    let isLatest = true
    // Until its passages go by the new name too, the page would be empty: it stays as it was.
    const follow = () => isLatest && desk.set({ selection: { ...selection, id: nameNow } })
    stored.annotations.latest(projectId).then(follow, follow)
    return () => {
      isLatest = false
    }
  }, [desk, projectId, selection, isRenamed, nameNow])
  return isRenamed
}
