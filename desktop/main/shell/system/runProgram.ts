import { execFile } from 'node:child_process'

export interface ProgramEnd {
  code: number
  output: string
  /** What the program said about a failure. */
  complaint: string
}

/** Runs one of the system's own programs, with its arguments as a list and never through a shell. */
export function runProgram(
  program: string,
  args: readonly string[],
  env: Record<string, string> = {},
): Promise<ProgramEnd> {
  return new Promise((resolve, reject) => {
    const options = { env: { ...process.env, ...env }, windowsHide: true }
    const child = execFile(program, args, options, (error, output, complaint) => {
      process.off('exit', endWithUs)
      if (error && typeof error.code !== 'number') {
        reject(
          new Error(`The program “${program}” could not be started. Install it, then try again.`),
        )
        return
      }
      resolve({ code: Number(error?.code ?? 0), output, complaint: complaint.trim() })
    })
    // A box that asks for an application that has gone would only confuse.
    const endWithUs = () => void child.kill()
    process.on('exit', endWithUs)
  })
}
