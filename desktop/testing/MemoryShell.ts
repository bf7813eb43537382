import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished } from 'vitest'
// Read along with a test's file, it takes none of the time that the first test has.
import '../main/app/requestHandlers'
import { packArgument, type ReplyMessage } from '../bridge/messages'
import type {
  DesktopShell,
  MediaSource,
  MessageBox,
  MessageSender,
  ShellWindow,
  WindowOptions,
} from '../main/shell/DesktopShell'

/** A desktop without a browser: it keeps what it is asked for, and answers boxes as a test says. */
export class MemoryShell implements DesktopShell {
  readonly packaged = false
  readonly applicationFolder = mkdtempSync(join(tmpdir(), 'kelpwick-test-'))
  readonly resourcesFolder = this.applicationFolder
  readonly applicationDataFolder = this.applicationFolder
  readonly documentsFolder = this.applicationFolder

  /** Whether another instance holds the data folder. */
  locked = false
  readonly boxes: MessageBox[] = []
  /** Buttons for the boxes to come; a box without one is dismissed. */
  readonly buttons: string[] = []
  /** Paths opened and revealed, in order. */
  readonly shown: string[] = []
  /** What the system says when a path is opened. */
  openProblem = ''
  relaunchArguments: readonly string[] | undefined
  media: MediaSource | undefined
  window: MemoryWindow | undefined
  /** From then on nothing that was asked of it earlier is done. */
  ended = false
  private endTasks: (() => void | Promise<void>)[] = []

  constructor() {
    mkdirSync(join(this.applicationFolder, 'out/bridge'), { recursive: true })
    writeFileSync(join(this.applicationFolder, 'out/bridge/bridge.js'), '')
    onTestFinished(() => rmSync(this.applicationFolder, { recursive: true }))
  }

  setName(): void {}
  setDataFolder(): void {}
  /** As when the person starts the application once more. */
  launchAgain = () => {}
  async takeInstanceLock(onSecondLaunch: () => void): Promise<boolean> {
    this.launchAgain = onSecondLaunch
    return !this.locked
  }
  releaseInstanceLock(): void {
    this.locked = false
  }
  serveMedia(_scheme: string, media: MediaSource): void {
    this.media = media
  }
  async openWindow(options: WindowOptions): Promise<ShellWindow> {
    this.window = new MemoryWindow(options)
    return this.window
  }
  onActivate(): void {}

  async showMessage(box: MessageBox): Promise<number> {
    this.boxes.push(box)
    const button = this.buttons.shift()
    return button === undefined ? box.cancelId : box.buttons.indexOf(button)
  }
  chooseFile: DesktopShell['chooseFile'] = async () => null
  chooseFolder: DesktopShell['chooseFolder'] = async () => null
  chooseTarget: DesktopShell['chooseTarget'] = async () => null
  async openPath(path: string): Promise<string> {
    this.shown.push(path)
    return this.openProblem
  }
  revealPath(path: string): void {
    this.shown.push(path)
  }

  relaunchAtExit(args: readonly string[]): void {
    this.relaunchArguments = args
  }
  async quit(): Promise<void> {
    if (this.window && !this.window.closed && !this.ended) {
      await this.window.close()
      if (!this.window.closed) return
    }
    if (this.ended) return
    this.ended = true
    for (const task of this.endTasks) await task()
  }
  onQuit(task: () => void | Promise<void>): void {
    this.endTasks.push(task)
  }
}

export class MemoryWindow implements ShellWindow {
  readonly entryAddress = 'https://kelpwick.invalid/'
  closed = false
  inFront = false
  /** Whether the page holds on to unsaved changes. */
  unsaved = false
  /** Everything the page was told, in order. */
  readonly received: unknown[] = []
  private readonly waiting = new Map<number, (reply: ReplyMessage) => void>()
  private lastId = 0

  constructor(readonly options: WindowOptions) {}

  /** Asks as the page does; answers the value, or throws the sentence that the page would show. */
  async ask(operation: string, ...args: unknown[]): Promise<unknown> {
    const reply = await this.askFrom({}, operation, ...args)
    if ('error' in reply) throw new Error(reply.error)
    return reply.value
  }

  askFrom(
    sender: Partial<MessageSender>,
    operation: string,
    ...args: unknown[]
  ): Promise<ReplyMessage> {
    const id = ++this.lastId
    const text = JSON.stringify({ id, operation, args: args.map(packArgument) })
    return new Promise((resolve) => {
      this.waiting.set(id, resolve)
      const reply = (answer: string) => this.post(answer)
      const self = { window: this, topFrame: true, address: this.entryAddress, reply }
      this.options.onMessage(text, { ...self, ...sender })
    })
  }

  post(text: string): void {
    const message = JSON.parse(text)
    this.received.push(message)
    this.waiting.get(message.id)?.(message)
  }
  focus(): void {
    this.inFront = true
  }
  async close(): Promise<void> {
    if (!(await this.options.mayClose())) return
    if (this.unsaved && !(await this.options.mayDiscardPage())) return
    this.closed = true
    this.options.onClosed()
  }
  print = async () => 'cancelled' as const
  printToPdf = async () => new Uint8Array()
  clearCaches = async () => {}
  clearStorage = async () => {}
}
