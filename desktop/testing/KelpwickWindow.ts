import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import {
  appendFileSync,
  existsSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'
import { setTimeout } from 'node:timers/promises'
import { type Browser, chromium, type Page } from 'playwright-core'

const desktop = join(import.meta.dirname, '..')
const programs = join(import.meta.dirname, 'programs')

/** Starts the computer's browser unseen, with a way in. */
export const unseenBrowser = join(programs, 'browser')

/** Waits by itself, so that benchmarks can open the application too. */
async function until(isSo: () => boolean | Promise<boolean>): Promise<void> {
  const latest = performance.now() + 30_000
  while (!(await isSo())) {
    if (performance.now() > latest) throw new Error('Kelpwick didn’t open in time.')
    await setTimeout(20)
  }
}

/** Where such a browser lets tests in, once it has said so. */
function portOf(profileFolder: string): string | undefined {
  const file = join(profileFolder, 'DevToolsActivePort')
  return existsSync(file) ? /^\d+/.exec(readFileSync(file, 'utf8'))?.[0] : undefined
}

/** What the window of such a browser shows. */
export async function firstPage(profileFolder: string): Promise<Page> {
  await until(() => portOf(profileFolder) !== undefined)
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${portOf(profileFolder)}`)
  const page = browser.contexts()[0]?.pages()[0]
  if (!page) throw new Error('The browser has no window.')
  return page
}

/** The built application, opened as a person opens it, in a data folder of its own. */
export class Kelpwick {
  readonly dataFolder = mkdtempSync(join(tmpdir(), 'kelpwick-e2e-'))
  private readonly boxes = `${this.dataFolder}.boxes`
  private process: ChildProcess | undefined
  private browser: Browser | undefined
  private log = ''

  /** The window as it is now; a restart brings another. */
  page!: Page

  /** Another folder holds a build made for a benchmark. */
  constructor(private readonly applicationFolder = desktop) {}

  get processId(): number | undefined {
    return this.process?.pid
  }

  async start(): Promise<void> {
    rmSync(join(this.dataFolder, 'DevToolsActivePort'), { force: true })
    const running = spawn(process.execPath, [join(this.applicationFolder, 'out/main/main.js')], {
      env: {
        ...process.env,
        KELPWICK_TEST_DATA: this.dataFolder,
        KELPWICK_BROWSER: unseenBrowser,
        TEST_BOXES: this.boxes,
        PATH: `${programs}${delimiter}${process.env.PATH}`,
      },
      stdio: ['ignore', 'ignore', 'pipe'],
    })
    this.process = running
    running.stderr.on('data', (text) => {
      this.log += text
    })
    await until(() => portOf(this.dataFolder) !== undefined || running.exitCode !== null)
    if (running.exitCode !== null) throw new Error(`Kelpwick ended at its start.\n${this.log}`)
    await this.connect()
  }

  private async connect(): Promise<void> {
    this.page = await firstPage(this.dataFolder)
    this.browser = this.page.context().browser() ?? undefined
    this.page.setDefaultTimeout(15_000)
    // Nobody listening, the test's own browser tools would let every window close before the application can object.
    this.page.on('dialog', () => undefined)
    await this.page.getByRole('main').waitFor()
  }

  /** Follows the application, which starts again by itself, and ends what it started. */
  async followRelaunch(use: () => Promise<void>): Promise<void> {
    const running = this.process as ChildProcess
    // Both write into the same log, which closes after the second.
    const bothEnded = once(running, 'close')
    if (running.exitCode === null) await once(running, 'exit')
    await until(() =>
      this.connect().then(
        () => true,
        () => false,
      ),
    )
    try {
      await use()
    } finally {
      const browser = await this.browser?.newBrowserCDPSession()
      await browser?.send('Browser.close')
      await bothEnded
    }
  }

  /** Closes the window as a person does, which ends the application. */
  async closeWindow(): Promise<void> {
    const ended = once(this.process as ChildProcess, 'exit')
    await this.page.close({ runBeforeUnload: true })
    await ended
  }

  /** Ends the application in order, as the system does when it shuts down. */
  async quit(): Promise<void> {
    const running = this.process
    if (!running || running.exitCode !== null || running.signalCode) return
    const ended = once(running, 'exit')
    await this.browser?.close()
    running.kill()
    await ended
  }

  /** Ends it as a power cut would: nothing is told, nothing is tidied up. */
  async crash(): Promise<void> {
    const running = this.process
    if (!running) return
    const ended = once(running, 'exit')
    running.kill('SIGKILL')
    await ended
    await this.browser?.close()
  }

  /** As when the terminal is closed in which the application was started. */
  stopReadingLog(): void {
    this.process?.stderr?.destroy()
  }

  async restart(): Promise<void> {
    await this.quit()
    await this.start()
  }

  /** What the next box of the system is answered with: a path, a button's words, or "OK". */
  answerBox(answer: string): void {
    appendFileSync(this.boxes, `${answer}\n`)
  }

  /** What no box has been answered with yet. */
  openAnswers(): string {
    return readFileSync(this.boxes, 'utf8')
  }

  async remove(): Promise<void> {
    // Lets go of running jobs and unsaved words, whatever the test left behind.
    writeFileSync(this.boxes, 'OK\n'.repeat(3))
    await this.quit()
    for (const path of [this.dataFolder, this.boxes, `${this.boxes}.asked`]) {
      rmSync(path, { recursive: true, force: true, maxRetries: 5 })
    }
  }
}
