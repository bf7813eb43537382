import { useEffect, useEffectEvent } from 'react'
import { useNavigate } from 'react-router'
import { type DraftKind, latestDraft } from '../frame/saving/Drafts'
import { hasUnsavedWork } from '../frame/saving/unsavedWork'
import { recordIn } from '../study/recordIn'
import { stored } from '../study/stored'

/** Where each kind of draft is gone on with, given the rest of its key. */
const SCREENS: Record<DraftKind, (rest: string, projectId: string) => string | Promise<string>> = {
  diary: (entry) => `diary?entry=${entry}`,
  async cards(id, projectId) {
    const themes = await stored.themes.latest(projectId)
    return recordIn(themes, id) ? 'themes' : 'codebook'
  },
  reasons: () => 'studio?phase=themes',
  differences: () => 'studio?phase=chart',
  passages: (rest) => `studio?begun=${rest.split(':', 1)}`,
  context: () => '',
  lines: (rest) => `diary?view=supervision&meeting=${rest.split(':', 1)}`,
  tasks: () => '',
  texts: () => 'studio',
  moments: (rest) => `studio?begun=${rest.split(':', 1)}`,
  annotations: (rest) => `transcript/${rest.split(':', 1)}`,
}

/** Whoever chose to keep the window, for what isn't saved yet, is led there. */
export function useKeepWriting(): void {
  const navigate = useNavigate()
  const goOn = useEffectEvent(async () => {
    const latest = latestDraft()
    // What can't be written says so where it was typed.
    if (!latest || hasUnsavedWork()) return
    const [projectId = '', ...rest] = latest.key.split(':')
    const screen = await SCREENS[latest.kind](rest.join(':'), projectId)
    navigate(`/projects/${projectId}/${screen}`)
  })
  useEffect(() => {
    const hear = () => void goOn()
    addEventListener('keepwriting', hear)
    return () => removeEventListener('keepwriting', hear)
  }, [])
}
