import { catalogue } from '../../bridge/catalogue/catalogue'
import type { PushMessage } from '../../bridge/messages'
import type { Push } from '../../bridge/operation'
import { clamp } from '../../shared/plain/clamp'
import { textOf } from '../../shared/plain/textOf'
import type { JobProgressEvent } from '../../shared/study/jobRecords'
import type { ShellWindow } from '../shell/DesktopShell'
import type { RequestContext } from './handlers'
import { mainWindow } from './mainWindow'

function post<Payload>(window: ShellWindow | undefined, { push }: Push<Payload>, payload: Payload) {
  const message: PushMessage = { push, payload }
  window?.post(JSON.stringify(message))
}

/** To the window that is open now: the one in which the job began may have been closed. */
export const sendProgress = (event: JobProgressEvent): void =>
  post(mainWindow(), catalogue.job.onProgress, event)

export const tellPseudonymsChecked = (projectId: string): void =>
  post(mainWindow(), catalogue.pseudonym.onChecked, { projectId })

/** To the page that asked for the export. What a worker reports may lack either part. */
export function reportExportProgress(
  { window }: RequestContext,
  projectId: string,
  key: string,
  { progress, message }: { progress?: unknown; message?: unknown },
): void {
  const fraction = typeof progress === 'number' ? clamp(progress, 0, 1) : 0
  post(window, catalogue.export.onProgress, {
    projectId,
    key,
    progress: fraction,
    message: textOf(message),
  })
}
