import { dirname } from 'node:path'
import { pathToFileURL } from 'node:url'
import { runPowerShell } from './runPowerShell'
import { type ProgramEnd, runProgram } from './runProgram'

/** Milliseconds after which a program that still runs has plainly opened the file: some stay until it is closed. */
const TIME_TO_FAIL = 3000

/** Opens with the default application; answers the problem, or an empty text. */
export async function openPath(path: string, platform: NodeJS.Platform): Promise<string> {
  const opening = startOpening(path, platform).then(problemOf, (error: Error) => error.message)
  const opened = new Promise<string>((resolve) => setTimeout(resolve, TIME_TO_FAIL, '').unref())
  return Promise.race([opening, opened])
}

function startOpening(path: string, platform: NodeJS.Platform): Promise<ProgramEnd> {
  if (platform === 'darwin') return runProgram('open', [path])
  if (platform === 'win32') return runPowerShell('Invoke-Item -LiteralPath $box.path', { path })
  return runProgram('xdg-open', [path])
}

const problemOf = ({ code }: ProgramEnd) =>
  code === 0 ? '' : 'No application on this computer could open it.'

/** Shows the item selected in the file manager, or at least the folder that holds it. */
export async function revealPath(path: string, platform: NodeJS.Platform): Promise<void> {
  if (platform === 'darwin') await runProgram('open', ['-R', path])
  else if (platform === 'win32') {
    const script = 'Start-Process explorer.exe -ArgumentList "/select,`"$($box.path)`""'
    await runPowerShell(script, { path })
  } else if (!(await selectInFileManager(path))) await openPath(dirname(path), platform)
}

async function selectInFileManager(path: string): Promise<boolean> {
  const address = pathToFileURL(path).href.replaceAll("'", '%27')
  const args = [
    ...['call', '--session', '--timeout=5', '--dest=org.freedesktop.FileManager1'],
    '--object-path=/org/freedesktop/FileManager1',
    '--method=org.freedesktop.FileManager1.ShowItems',
    ...[`['${address}']`, ''],
  ]
  return runProgram('gdbus', args).then(
    ({ code }) => code === 0,
    () => false,
  )
}
