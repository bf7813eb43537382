import { useEffect, useState } from 'react'
import type { ClearTemporaryResult, StorageSummary } from '../../shared/settings/storage'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { confirmDataDeletion } from './confirmDataDeletion'

export interface LocalData {
  summary: StorageSummary | undefined
  problem: string
  /** What runs now; nothing else can be started meanwhile. */
  busy: 'clearing' | 'deleting' | undefined
  cleared: ClearTemporaryResult | undefined
  /** Everything is deleted, and the application is about to start again. */
  restarting: boolean
  reveal: () => void
  clearTemporary: () => Promise<void>
  deleteAll: () => Promise<void>
}

/** What Kelpwick keeps on this computer, and what can be done with it. */
export function useLocalData(): LocalData {
  const [summary, setSummary] = useState<StorageSummary>()
  const [problem, setProblem] = useState('')
  const [busy, setBusy] = useState<LocalData['busy']>()
  const [cleared, setCleared] = useState<ClearTemporaryResult>()
  const [restarting, setRestarting] = useState(false)

  const tell = (failure: unknown) => setProblem(friendlyError(failure))
  const measure = () => api.data.storage().then(setSummary, tell)
  // biome-ignore lint/correctness/useExhaustiveDependencies: measured when the screen opens, not all the time.
  useEffect(() => void measure(), [])

  async function clearTemporary() {
    setBusy('clearing')
    setProblem('')
    try {
      setCleared(await api.data.clearTemporary())
      await measure()
    } catch (failure) {
      tell(failure)
    }
    setBusy(undefined)
  }

  async function deleteAll() {
    setProblem('')
    if (!(await confirmDataDeletion())) return
    setBusy('deleting')
    try {
      await api.data.deleteAll()
      setRestarting(true)
    } catch (failure) {
      tell(failure)
      setBusy(undefined)
      await measure()
    }
  }

  function reveal() {
    setProblem('')
    api.data.revealDataFolder().catch(tell)
  }
  return { summary, problem, busy, cleared, restarting, reveal, clearTemporary, deleteAll }
}
