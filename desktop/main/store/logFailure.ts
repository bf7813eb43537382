/**
 * Says in the log what failed and where in the program. What the failure says itself stays out: it can quote an
 * interview, or name a file that is called after a person.
 */
export function logFailure(what: string, error: unknown): void {
  const { name = 'Error', code = '', syscall = '', message = '', stack = '' } = Object(error)
  const places =
    String(stack)
      .replace(message, '')
      .match(/^ +at .+$/gm) ?? []
  const kind = [name, code, syscall].filter(Boolean).join(' ')
  console.error(`[kelpwick] ${what}:`, [kind, ...places].join('\n'))
}

/** Answers whether the work was done. What failed is only in the log: nobody at the screen could do anything about it. */
export function succeeds(failure: string, work: () => void): boolean {
  try {
    work()
    return true
  } catch (error) {
    logFailure(failure, error)
    return false
  }
}
