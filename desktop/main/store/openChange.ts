/** What is being written just now under one undo step. */
interface OpenChange {
  projectId: string
  /** Those that undo puts back. */
  files: readonly string[]
  /** For the audit trail, once everything else is written. */
  auditLines: string[]
}

let current: OpenChange | undefined

export const openChange = (): OpenChange | undefined => current

export function writeUnder<Result>(change: OpenChange, write: () => Result): Result {
  if (current) throw new TypeError('A change inside another one would take two steps to undo.')
  current = change
  try {
    return write()
  } finally {
    current = undefined
  }
}

/** Undoing the change would leave half of it, so the file that was forgotten is never written. */
export function assertUndone(projectId: string, file: string): void {
  const isAnalysis = /^analysis\/[^/]+\.json$/.test(file)
  if (!isAnalysis || current?.projectId !== projectId || current.files.includes(file)) return
  throw new TypeError(
    `${file} is missing from the files of this change, so undo would not reach it.`,
  )
}
