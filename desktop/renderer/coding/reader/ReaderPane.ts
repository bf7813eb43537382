import type { StatementSpan } from '../../../shared/coding/statementSpan'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { AudioPlayerHandle } from '../../audio/AudioPlayer'
import { friendlyError } from '../../frame/errorWords'
import { OwnWay } from '../../transcript/OwnWay'
import type { ReaderHost } from './ReaderHost'
import type { Material } from './useMaterial'

/** Words of one turn, chosen for something to be done with them. */
export interface ChosenPassage extends StatementSpan {
  turn: TranscriptSegment
}

/** What one visit of an interview holds beside what is stored. Passages and codes go by their ids, empty for none. */
export interface ReaderState {
  readonly chosen?: ChosenPassage
  /** Says what went wrong last. */
  readonly error: string
  /** Words are being coded: nothing else can be until that is stored. */
  readonly isCoding: boolean
  /** What is looked for in the interview. */
  readonly query: string
  /** The only code whose passages are shown. */
  readonly filter: string
  /** The passage that was opened last; it is kept for the next visit. */
  readonly picked: string
  /** The passage under the pointer or the focus. */
  readonly pointed: string
  /** The passage being spoken. */
  readonly spoken: string
  /** Passages on the same words, to choose from. */
  readonly overlapping: readonly string[]
  /** What is written on the chosen words says how they are spoken. */
  readonly isMarkingVoice: boolean
  readonly isJournalOpen: boolean
  readonly isFrameworkOpen: boolean
  /** The researcher has read on into the text. */
  readonly isScrolledIn: boolean
}

const START: ReaderState = {
  error: '',
  isCoding: false,
  query: '',
  filter: '',
  picked: '',
  pointed: '',
  spoken: '',
  overlapping: [],
  isMarkingVoice: false,
  isJournalOpen: false,
  isFrameworkOpen: false,
  isScrolledIn: false,
}

/**
 * One visit of one interview. It owns what the visit holds and the order of what is written. Everything in the reader
 * is drawn from it through `useReader`, and changes it through `set` or one of the actions beside this file.
 */
export class ReaderPane {
  private state = START
  private readonly listeners = new Set<() => void>()
  private written: Promise<unknown> = Promise.resolve()
  readonly ownWay = new OwnWay()
  /** What scrolls the text; none before it is drawn and once it is gone. */
  area: HTMLElement | null = null
  /** None without a recording. */
  player: AudioPlayerHandle | null = null

  /** Both as they were drawn last, for whatever is done between two drawings. */
  constructor(
    public host: ReaderHost,
    public material: Material,
  ) {}

  readonly get = (): ReaderState => this.state

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  set(patch: Partial<ReaderState>): void {
    const names = Object.keys(patch) as (keyof ReaderState)[]
    if (names.every((name) => this.state[name] === patch[name])) return
    this.state = { ...this.state, ...patch }
    for (const listener of this.listeners) listener()
  }

  /**
   * Writes something once all before it is written, so that it can begin with what is stored by then. Answers whether
   * it was; else the reader says why not.
   */
  write(work: () => Promise<unknown>): Promise<boolean> {
    const done = this.written.then(async () => {
      this.set({ error: '' })
      try {
        await work()
        return true
      } catch (failure) {
        this.set({ error: friendlyError(failure) })
        return false
      }
    })
    this.written = done
    return done
  }

  /** The same for coding, which has to be done before anything else can be coded. */
  async code(work: () => Promise<unknown>): Promise<boolean> {
    if (this.state.isCoding) return false
    this.set({ isCoding: true })
    try {
      return await this.write(work)
    } finally {
      this.set({ isCoding: false })
    }
  }
}
