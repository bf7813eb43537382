import { useState } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'

/** Saves a backup of a project where the researcher wants it, and remembers where that was. */
export function useBackup(projectId: string, setError: (sentence: string) => void) {
  const [path, setPath] = useState<string>()

  async function save() {
    setPath(undefined)
    try {
      const saved = await api.project.backup(projectId)
      setPath(saved?.output_path)
    } catch (failure) {
      setError(friendlyError(failure))
    }
  }

  return { path, save, dismiss: () => setPath(undefined) }
}
