import { running } from '../main/jobs/runningWorkers'
import { setMainWindow } from '../main/requests/mainWindow'
import { closeDatabase } from '../main/store/database'
import { found } from '../main/store/missingFiles'
import { identified } from '../main/transcript/identificationWatch'

/** Ends what an application keeps in memory, as a power cut does. The next test may run in the same process. */
export function forgetApplication(): void {
  for (const worker of running.values()) worker.process?.kill('SIGKILL')
  running.clear()
  identified.clear()
  setMainWindow(undefined)
  found.clear()
  closeDatabase()
}
