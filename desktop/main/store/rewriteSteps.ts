import { setImmediate } from 'node:timers/promises'
import {
  type HistoryFileSnapshot,
  readEntry,
  readIndex,
  readSummary,
  writeEntry,
} from './historySteps'

interface Rewriting {
  /** Whether a file, named from the project folder, can hold what is to change. */
  concerns(file: string): boolean
  rewrite(text: string): string
  /** Asked before each step: false once somebody else does the rest. */
  goesOn(): boolean
}

/** Changes what undo steps keep of files, the newest first. Others are answered between two steps. */
export async function rewriteSteps(projectId: string, rewriting: Rewriting): Promise<void> {
  const { live, undone } = readIndex(projectId)
  for (const stepId of [...live, ...undone].reverse()) {
    if (!rewriting.goesOn()) return
    if (!readSummary(projectId, stepId)?.files.some(rewriting.concerns)) continue
    rewriteStep(projectId, stepId, rewriting)
    await setImmediate()
  }
}

function rewriteStep(projectId: string, stepId: string, { concerns, rewrite }: Rewriting): void {
  const entry = readEntry(projectId, stepId)
  if (!entry) return
  const files = entry.files.map((file): HistoryFileSnapshot => {
    if (!concerns(file.rel)) return file
    const before = file.before && rewrite(file.before)
    const after = file.after && rewrite(file.after)
    return before === file.before && after === file.after ? file : { ...file, before, after }
  })
  if (files.some((file, index) => file !== entry.files[index])) {
    writeEntry(projectId, { ...entry, files })
  }
}
