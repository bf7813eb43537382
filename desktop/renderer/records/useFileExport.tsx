import { useState } from 'react'
import { ExportFailure } from '../export/ExportFailure'
import type { Outcome } from '../export/ExportRuns'
import { api } from '../frame/api'
import { Notice } from '../frame/controls/Notice'
import { saveBeforeExport } from '../frame/saving/unsavedWork'
import { useSlowRequest } from '../frame/useSlowRequest'
import styles from './useFileExport.module.css'

interface FileExport {
  request: () => Promise<{ output_path: string }>
  /** What was written, as the beginning of a sentence that ends with its path. */
  written: string
  /** For those who have gone elsewhere. */
  failed: string
}

/** Writes a file with what a screen shows, all that waits to be saved included, and leads to it. */
export function useFileExport(projectId: string) {
  const [isRunning, setRunning] = useState(false)
  const [outcome, setOutcome] = useState<Outcome & { notice?: string }>({})
  const { ask } = useSlowRequest(setOutcome)

  async function run({ request, written, failed }: FileExport) {
    setOutcome({})
    setRunning(true)
    const file = await ask(saveBeforeExport(projectId).then(request), failed)
    setRunning(false)
    if (!file) return
    setOutcome({ notice: `${written} to ${file.output_path}` })
    // Where no file manager can be opened, the notice still says where it is.
    api.app.revealPath(file.output_path).catch(() => undefined)
  }

  return {
    isRunning,
    run,
    told: (
      <div className={styles.told}>
        <ExportFailure {...outcome} onMended={() => setOutcome({})} />
        {outcome.notice && <Notice tone="ok">{outcome.notice}</Notice>}
      </div>
    ),
  }
}
