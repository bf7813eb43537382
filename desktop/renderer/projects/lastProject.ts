import { read, safeWrite } from '../frame/pageStorage'

const LAST_PROJECT_KEY = 'kw-last-project'

/** The project that was open last; none when there was none yet. */
export const readLastProject = (): string | undefined => read(LAST_PROJECT_KEY) || undefined

export const rememberProject = (projectId: string): void => safeWrite(LAST_PROJECT_KEY, projectId)
