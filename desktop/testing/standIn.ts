import { chmodSync, existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { onTestFinished, vi } from 'vitest'
import { temporaryFolder } from './openTestWindow'

/** Puts a program of this name first on the search path; answers how to read the arguments it was given last. */
export function standIn(name: string, output = '', code = 0): () => string[] | undefined {
  const folder = temporaryFolder()
  const [program = '', given = '', answer = ''] = [name, 'given', 'answer'].map((file) =>
    join(folder, file),
  )
  writeFileSync(answer, output)
  writeFileSync(
    program,
    `#!/bin/sh\nprintf '%s\\0' "$@" > ${given}\n/bin/cat ${answer}\nexit ${code}\n`,
  )
  chmodSync(program, 0o755)
  vi.stubEnv('PATH', `${folder}:${process.env.PATH}`)
  onTestFinished(() => void vi.unstubAllEnvs())
  return () =>
    existsSync(given) ? readFileSync(given, 'utf8').split('\0').slice(0, -1) : undefined
}
