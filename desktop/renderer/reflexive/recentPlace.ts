import { read } from '../frame/pageStorage'

/** Where the researcher last worked in a reflexive study. */
export interface RecentPlace {
  stage: string
  /** Of the theme that was chosen; empty for none. */
  themeId: string
}

export function readRecentPlace(projectId: string): RecentPlace | undefined {
  try {
    const { stage, themeId } = JSON.parse(read(`kw-rta-recent-${projectId}`))
    const text = (value: unknown) => (typeof value === 'string' ? value : '')
    return { stage: text(stage), themeId: text(themeId) }
  } catch {
    return undefined
  }
}
