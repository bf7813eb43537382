import { useEffect, useSyncExternalStore } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { saveBeforeExport } from '../frame/saving/unsavedWork'
import { useSlowRequest } from '../frame/useSlowRequest'

interface Backup {
  /** Known once the backup is complete. */
  path?: string
  /** Why it lacks words that are still waiting to be saved; empty when it has them all. */
  lacking?: string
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
  const { ask } = useSlowRequest(({ failure }) => onError(failure))
  const dismiss = () => remember(projectId)

  // A finished backup is news only once.
  useEffect(
    () => () => {
      if (backups.get(projectId)?.path) remember(projectId)
    },
    [projectId],
  )

  async function save() {
    onError('')
    remember(projectId, {})
    // What can't be written is no reason to have no backup at all.
    const lacking = await saveBeforeExport(projectId).then(() => '', friendlyError)
    const saved = await ask(api.project.backup(projectId), 'The backup could not be saved.')
    remember(projectId, saved ? { path: saved.output_path, lacking } : undefined)
  }

  return { isSaving: backup !== undefined && !backup.path, ...backup, save, dismiss }
}
