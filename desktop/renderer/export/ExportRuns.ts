import { type FailureFacts, failureFacts } from '../../bridge/messages'
import type { ExportHistoryRow } from '../../shared/export/exportStyle'
import { api } from '../frame/api'
import { messageDialog } from '../frame/dialogs/confirmDialog'
import { friendlyError } from '../frame/errorWords'
import { SharedState } from '../frame/SharedState'
import { saveBeforeExport } from '../frame/saving/unsavedWork'
import type { Stage } from '../paper/sendDocument'

/** What is being made: of one document, several things can be. */
export type ExportAction = 'word' | 'pdf' | 'print' | 'md' | 'csv' | 'file'

/** What came of the last run under a key. */
export interface Outcome extends FailureFacts {
  /** Of the last file that was written. */
  path?: string
  note?: string
  failure?: string
}

interface Running {
  key: string
  action: ExportAction
  progress: number
  message: string
}

interface Runs {
  running?: Running
  outcomes: Readonly<Record<string, Outcome>>
  history: readonly ExportHistoryRow[]
}

/** Nothing where there is nothing to say, as after a print that was cancelled. */
export type Export = (stage: Stage) => Promise<Outcome | undefined>

/** The exports of one visit to a study, one after the other, and when there were others before. */
export class ExportRuns extends SharedState<Runs> {
  #isSeen = false

  constructor(private readonly projectId: string) {
    super({ outcomes: {}, history: [] })
  }

  /** While its screen is open, it hears how far the main process is. The answer ends that. */
  open(): () => void {
    this.#isSeen = true
    void this.#readHistory()
    const stop = api.export.onProgress(({ projectId, key, progress, message }) => {
      if (projectId === this.projectId) this.#report(key, { progress, message })
    })
    return () => {
      this.#isSeen = false
      stop()
    }
  }

  async run(key: string, action: ExportAction, write: Export): Promise<void> {
    // Two quick clicks come before the buttons are drawn again.
    if (this.get().running) return
    this.set({ running: { key, action, progress: 0, message: '' } })
    const { path } = this.get().outcomes[key] ?? {}
    this.#tell(key, { path })
    try {
      await saveBeforeExport(this.projectId)
      const outcome = await write((stage) => this.#report(key, stage))
      this.#tell(key, { path, ...outcome })
      if (outcome?.path) void this.#readHistory()
    } catch (failure) {
      const sentence = friendlyError(failure)
      this.#tell(key, { path, failure: sentence, ...failureFacts(failure) })
      if (!this.#isSeen) messageDialog('The export could not be finished', sentence)
    }
    this.set({ running: undefined })
  }

  /** For what went wrong with a file that was written. */
  fail(key: string, failure: string): void {
    this.#tell(key, { ...this.get().outcomes[key], failure })
  }

  /** What was in the way of the last run is mended. */
  forgive(key: string): void {
    const { path } = this.get().outcomes[key] ?? {}
    this.#tell(key, { path })
  }

  #tell(key: string, outcome: Outcome): void {
    this.set({ outcomes: { ...this.get().outcomes, [key]: outcome } })
  }

  #report(key: string, stage: Parameters<Stage>[0]): void {
    const { running } = this.get()
    if (running?.key === key) this.set({ running: { ...running, ...stage } })
  }

  async #readHistory(): Promise<void> {
    try {
      this.set({ history: await api.export.history(this.projectId) })
    } catch {
      // The dates of earlier exports are a help, not more.
    }
  }
}
