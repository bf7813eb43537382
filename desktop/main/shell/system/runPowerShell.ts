import { type ProgramEnd, runProgram } from './runProgram'

/** Runs a script with its texts as `$box`: they travel in the environment, so that none is read as a command. */
export function runPowerShell(script: string, box: object): Promise<ProgramEnd> {
  const whole = `$ErrorActionPreference = 'Stop'
[Console]::OutputEncoding = [Text.Encoding]::UTF8
$box = ConvertFrom-Json $env:KELPWICK_BOX
${script}`
  const encoded = Buffer.from(whole, 'utf16le').toString('base64')
  const args = ['-NoProfile', '-NonInteractive', '-STA', '-EncodedCommand', encoded]
  return runProgram('powershell.exe', args, { KELPWICK_BOX: JSON.stringify(box) })
}
