import type { ShellWindow } from '../shell/DesktopShell'

let current: ShellWindow | undefined

/** The window that is open at this moment, if any. */
export const mainWindow = (): ShellWindow | undefined => (current?.closed ? undefined : current)

export function setMainWindow(window: ShellWindow | undefined): void {
  current = window
}
