import { readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/** The name under which a Mac keeps settings for the installed application. */
export function bundleIdentifier({ packaged }: { packaged: boolean }): string | undefined {
  if (!packaged || process.platform !== 'darwin') return
  try {
    const list = readFileSync(join(dirname(process.execPath), '../Info.plist'), 'utf8')
    return /<key>CFBundleIdentifier<\/key>\s*<string>(.*?)<\/string>/s.exec(list)?.[1]
  } catch {
    return
  }
}
