import { existsSync } from 'node:fs'
import type { DesktopShell, SaveBox } from '../shell/DesktopShell'

/** Asks where to save a file, which gets its ending if whoever names it leaves that out. */
export async function chooseTarget(
  desktop: DesktopShell,
  ending: string,
  box: SaveBox,
): Promise<string | null> {
  const path = await desktop.chooseTarget(box)
  if (!path || path.toLowerCase().endsWith(ending)) return path
  const named = path + ending
  // The system's box has asked only about the name without the ending.
  return existsSync(named) ? chooseTarget(desktop, ending, { ...box, defaultPath: named }) : named
}
