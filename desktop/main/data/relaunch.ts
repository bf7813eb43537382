import type { DesktopShell } from '../shell/DesktopShell'

/** Argument that names the process whose end the next start waits for, before it deletes anything. */
export const WAIT_FOR_EXIT_FLAG = '--kw-wait-for-exit='

/** Milliseconds for the reply to reach the page that asked. */
const QUIT_DELAY = 300

const relaunching = new WeakSet<DesktopShell>()

/** True once this application is to be replaced: from then on no window may hold it back. */
export const isRelaunchScheduled = (desktop: DesktopShell): boolean => relaunching.has(desktop)

/** Starts the application again after this process, which quits in a moment. */
export function scheduleRelaunch(desktop: DesktopShell): void {
  relaunching.add(desktop)
  const args = process.argv.slice(2).filter((arg) => !arg.startsWith(WAIT_FOR_EXIT_FLAG))
  desktop.releaseInstanceLock()
  desktop.relaunchAtExit([...args, `${WAIT_FOR_EXIT_FLAG}${process.pid}`])
  setTimeout(() => desktop.quit(), QUIT_DELAY)
}
