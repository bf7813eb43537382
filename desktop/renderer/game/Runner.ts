import { keepBest, readBest } from './bestScore'
import { DEFAULT_PALETTE, drawRunner } from './drawRunner'
import type { Sprites } from './loadSprites'
import { RunnerEngine, type RunnerView } from './RunnerEngine'
import { RunnerLoop } from './RunnerLoop'
import { RunnerSound } from './RunnerSound'

interface RunnerHost {
  changed: (view: RunnerView) => void
  soundFailed: () => void
  failed: () => void
}

/** One game from its first picture until it is closed: the rules with all that belongs to them. */
export class Runner {
  readonly engine: RunnerEngine
  readonly sound: RunnerSound
  private readonly loop: RunnerLoop
  private readonly context: CanvasRenderingContext2D
  private readonly stillness = matchMedia('(prefers-reduced-motion: reduce)')
  private readonly listening = new AbortController()
  /** The best score last read or stored. */
  private kept = readBest()

  constructor(
    canvas: HTMLCanvasElement,
    private readonly sprites: Sprites,
    private readonly host: RunnerHost,
  ) {
    const context = canvas.getContext('2d')
    if (!context) throw new Error('This window has nothing to draw the game on.')
    this.context = context
    this.sound = new RunnerSound(createClip, host.soundFailed)
    this.engine = new RunnerEngine(this.kept, Math.random, this.changed, (cue) =>
      this.sound.cue(cue),
    )
    this.loop = new RunnerLoop(
      this.engine,
      this.paint,
      (step) => requestAnimationFrame(step),
      (frame) => cancelAnimationFrame(frame),
      this.fail,
    )
    this.listen()
    this.engine.publish()
    this.draw()
  }

  play(): void {
    this.engine.resume()
    this.engine.start()
    this.loop.start()
  }

  pause = (): void => {
    this.loop.stop()
    this.engine.pause()
    this.draw()
  }

  /** The work that was waited for has ended, and the game with it. */
  finish(): void {
    this.loop.stop()
    this.engine.finish()
    this.draw()
  }

  close(): void {
    this.loop.stop()
    this.engine.setDuck(false)
    this.sound.dispose()
    this.keepBest()
    this.listening.abort()
  }

  private listen(): void {
    const { signal } = this.listening
    const letGo = () => {
      this.engine.setDuck(false)
      this.engine.release()
    }
    addEventListener('blur', this.pause, { signal })
    addEventListener('pointerup', letGo, { signal })
    addEventListener('pointercancel', letGo, { signal })
    document.addEventListener('visibilitychange', this.rest, { signal })
    this.stillness.addEventListener('change', this.redraw, { signal })
  }

  private readonly rest = (): void => {
    if (document.hidden) this.pause()
  }

  private readonly redraw = (): void => {
    if (this.engine.phase !== 'running') this.draw()
  }

  private readonly changed = (view: RunnerView): void => {
    this.host.changed(view)
    this.sound.setPhase(view.phase)
    if (view.phase === 'losing' || view.phase === 'finished') this.keepBest()
  }

  private keepBest(): void {
    const best = Math.max(this.engine.best, this.engine.score)
    if (best <= this.kept) return
    keepBest(best)
    this.kept = best
  }

  private readonly paint = (): void => {
    const { context, engine, sprites, stillness } = this
    const border = getComputedStyle(context.canvas).getPropertyValue('--border-strong').trim()
    const palette = { ground: border || DEFAULT_PALETTE.ground }
    drawRunner(context, engine, sprites, stillness.matches, palette)
  }

  private draw(): void {
    try {
      this.paint()
    } catch {
      this.fail()
    }
  }

  private readonly fail = (): void => {
    this.engine.pause()
    this.close()
    this.host.failed()
  }
}

const createClip = (address: string): HTMLAudioElement =>
  Object.assign(new Audio(address), { preload: 'auto' })
