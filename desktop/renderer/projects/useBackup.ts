import { useEffect, useSyncExternalStore } from 'react'
import { api } from '../frame/api'
import { useSlowRequest } from '../frame/useSlowRequest'

/** The path is known once the backup is complete. */
interface Backup {
  path?: string
}

/** By project. Writing a large study takes minutes: whoever comes back to it sees how it stands. */
const backups = new Map<string, Backup>()
const listeners = new Set<() => void>()

function remember(projectId: string, backup?: Backup): void {
  if (backup) backups.set(projectId, backup)
  else backups.delete(projectId)
  for (const listener of listeners) listener()
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

/** Saves a backup of a project where the researcher wants it, and says where that was. */
export function useBackup(projectId: string, onError: (sentence: string) => void) {
  const backup = useSyncExternalStore(subscribe, () => backups.get(projectId))
  const { ask } = useSlowRequest(onError)
  const dismiss = () => remember(projectId)

  // A finished backup is news only once.
  useEffect(
    () => () => {
      if (backups.get(projectId)?.path) remember(projectId)
    },
    [projectId],
  )

  async function save() {
    remember(projectId, {})
    const saved = await ask(api.project.backup(projectId), 'The backup could not be saved.')
    remember(projectId, saved ? { path: saved.output_path } : undefined)
  }

  return { isSaving: backup !== undefined && !backup.path, path: backup?.path, save, dismiss }
}
