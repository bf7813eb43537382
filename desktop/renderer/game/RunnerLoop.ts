import type { RunnerEngine } from './RunnerEngine'

/** Milliseconds between two steps: 60 a second, also on a faster display. */
const FRAME_MS = 1000 / 60 - 0.5

/** Moves the game on while it is in play. At any other time no frame is asked for. */
export class RunnerLoop {
  private frame: number | undefined
  private last: number | undefined

  constructor(
    private readonly engine: RunnerEngine,
    private readonly draw: () => void,
    private readonly request: (step: (time: number) => void) => number,
    private readonly cancel: (frame: number) => void,
    private readonly failed: (error: unknown) => void,
  ) {}

  start(): void {
    this.stop()
    this.attempt(this.draw)
  }

  stop(): void {
    if (this.frame !== undefined) this.cancel(this.frame)
    this.frame = undefined
    this.last = undefined
  }

  private readonly step = (time: number): void => {
    this.frame = undefined
    this.attempt(() => this.advance(time))
  }

  private advance(time: number): void {
    this.last ??= time
    if (time - this.last < FRAME_MS) return
    this.engine.tick((time - this.last) / 1000)
    this.last = time
    this.draw()
  }

  private attempt(work: () => void): void {
    try {
      work()
      const { phase } = this.engine
      if (phase === 'running' || phase === 'losing') this.frame = this.request(this.step)
    } catch (error) {
      this.stop()
      this.engine.pause()
      this.failed(error)
    }
  }
}
