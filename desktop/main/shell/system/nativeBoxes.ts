import type { NativeBoxes } from '../DesktopShell'
import { macBoxes } from './macBoxes'
import { windowsBoxes } from './windowsBoxes'
import { zenityBoxes } from './zenityBoxes'

/** The system's own boxes, under the application's name. */
export function nativeBoxes(name: string, platform: NodeJS.Platform): NativeBoxes {
  if (platform === 'darwin') return macBoxes
  if (platform === 'win32') return windowsBoxes(name)
  return zenityBoxes(name)
}
