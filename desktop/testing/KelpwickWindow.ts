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

/** Waits by itself, so that benchmarks can open the application too. */
async function until(isSo: () => boolean | Promise<boolean>): Promise<void> {
  const latest = performance.now() + 30_000
  while (!(await isSo())) {
    if (performance.now() > latest) throw new Error('Kelpwick didn’t open in time.')
    await setTimeout(200)
  }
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

  async start(): Promise<void> {
    const port = join(this.dataFolder, 'DevToolsActivePort')
    rmSync(port, { force: true })
    const running = spawn(process.execPath, [join(desktop, 'out/main/main.js')], {
      env: {
        ...process.env,
        KELPWICK_TEST_DATA: this.dataFolder,
        KELPWICK_BROWSER: join(programs, 'browser'),
        TEST_BOXES: this.boxes,
        PATH: `${programs}${delimiter}${process.env.PATH}`,
      },
      stdio: ['ignore', 'ignore', 'pipe'],
    })
    this.process = running
    running.stderr.on('data', (text) => {
      this.log += text
    })
    await until(() => existsSync(port) || running.exitCode !== null)
    if (running.exitCode !== null) throw new Error(`Kelpwick ended at its start.\n${this.log}`)
    await this.connect()
  }

  private async connect(): Promise<void> {
    const [number] = readFileSync(join(this.dataFolder, 'DevToolsActivePort'), 'utf8').split('\n')
    this.browser = await chromium.connectOverCDP(`http://127.0.0.1:${number}`)
    const page = this.browser.contexts()[0]?.pages()[0]
    if (!page) throw new Error('Kelpwick has no window.')
    page.setDefaultTimeout(15_000)
    this.page = page
    await page.getByRole('main').waitFor()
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

  /** Ends the application in order, as the system does when it shuts down. */
  async quit(): Promise<void> {
    const running = this.process
    if (!running || running.exitCode !== null || running.signalCode) return
    const ended = new Promise((resolve) => running.once('exit', resolve))
    await this.browser?.close()
    running.kill()
    await ended
  }

  /** Ends it as a power cut would: nothing is told, nothing is tidied up. */
  async crash(): Promise<void> {
    const running = this.process
    if (!running) return
    const ended = new Promise((resolve) => running.once('exit', resolve))
    running.kill('SIGKILL')
    await ended
    await this.browser?.close()
  }

  async restart(): Promise<void> {
    await this.quit()
    await this.start()
  }

  /** What the next box of the system is answered with: a path, a button's words, or "OK". */
  answerBox(answer: string): void {
    appendFileSync(this.boxes, `${answer}\n`)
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
