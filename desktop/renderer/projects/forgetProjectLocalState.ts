import { keys, safeRemove } from '../frame/pageStorage'

/** Drops what the page keeps for a project that has just been deleted. */
export function forgetProjectLocalState(projectId: string): void {
  if (!projectId) return
  for (const key of keys()) {
    if (key.startsWith('kw-') && key.includes(projectId)) safeRemove(key)
  }
}
