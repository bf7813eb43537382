import type { Readable } from 'node:stream'

/** The system's own boxes. */
export interface NativeBoxes {
  /** The index of the button chosen; `cancelId` when the box was dismissed. */
  showMessage(box: MessageBox): Promise<number>
  chooseFile(box: OpenBox): Promise<string | null>
  chooseFolder(box: FolderBox): Promise<string | null>
  chooseTarget(box: SaveBox): Promise<string | null>
}

/** All that the application asks of a desktop: another shell can take this one's place by giving the same. */
export interface DesktopShell extends NativeBoxes {
  /** True in an installed build, false when it runs from its source folder. */
  readonly packaged: boolean
  /** The application's own folder; in a source folder this is `desktop`. */
  readonly applicationFolder: string
  /** Where an installed build keeps what it brings along. */
  readonly resourcesFolder: string
  /** The platform's folder for application data, as the shell was told to use it. */
  readonly applicationDataFolder: string
  readonly documentsFolder: string

  setName(name: string): void
  /** The folder for the application's data and for what the page stores. */
  setDataFolder(folder: string): void
  /** False when another instance holds the data folder; that instance hears of this launch. */
  takeInstanceLock(onSecondLaunch: () => void): Promise<boolean>
  releaseInstanceLock(): void

  /** Recordings under a scheme of their own. Given before the first window opens. */
  serveMedia(scheme: string, media: MediaSource): void
  openWindow(options: WindowOptions): Promise<ShellWindow>
  /** The application was asked for again while no window is open (the macOS dock). */
  onActivate(callback: () => void): void

  /** Opens with the default application; answers the problem, or an empty text. */
  openPath(path: string): Promise<string>
  /** Shows the item selected in the file manager. */
  revealPath(path: string): void

  /** Starts the application again once this process has ended; the arguments follow the main program. */
  relaunchAtExit(args: readonly string[]): void
  /** Closes the windows, which may refuse, then runs `onQuit` and ends the process. */
  quit(): void
  /** Runs once, after the windows have closed and before the process ends. */
  onQuit(callback: () => void | Promise<void>): void
}

export interface WindowOptions {
  title: string
  width: number
  height: number
  minWidth: number
  minHeight: number
  backgroundColor: string
  /** Folder of the built page; its `index.html` is the only address the window may load. */
  pageFolder: string
  /** Runs before the page's own scripts, with a `channel` (see `PageChannel`) in scope and nowhere else. */
  pageScript: string
  /** A text from the page, with the frame that sent it. */
  onMessage: (text: string, sender: MessageSender) => void
  /** Asked before the window closes; false keeps it open, and stops the quit that asked. */
  mayClose: () => Promise<boolean>
  /** Asked when the page refuses to be unloaded; true lets it go all the same. */
  mayDiscardPage: () => Promise<boolean>
  onClosed: () => void
}

export interface MessageSender {
  window: ShellWindow
  /** False for an embedded frame. */
  topFrame: boolean
  /** The frame's address without query and fragment. */
  address: string
  /** Answers the very document that asked; dropped once that has gone, by a reload say. */
  reply(text: string): void
}

export interface ShellWindow {
  readonly closed: boolean
  /** The only address whose top frame is answered. */
  readonly entryAddress: string
  /** Hands a text that nobody asked for to the page's channel; dropped when the page has gone. */
  post(text: string): void
  /** Brings the window to the front, restored when it was minimised. */
  focus(): void
  /** Asks the system to print; the reason when it could not. */
  print(): Promise<'printed' | 'cancelled'>
  printToPdf(options: PdfOptions): Promise<Uint8Array>
  clearCaches(): Promise<void>
  clearStorage(): Promise<void>
}

export interface PdfOptions {
  landscape?: boolean
}

export interface MessageBox {
  type: 'info' | 'question' | 'warning' | 'error'
  message: string
  detail?: string
  buttons: readonly string[]
  defaultId: number
  cancelId: number
}

export interface FileFilter {
  name: string
  /** Without the dot; "*" for every file. */
  extensions: readonly string[]
}

interface FolderBox {
  title: string
  /** What to know before choosing; shown where the system's box has room for it. */
  message?: string
}

interface OpenBox {
  title: string
  filters: readonly FileFilter[]
}

export interface SaveBox extends OpenBox, FolderBox {
  /** Absolute path proposed to the user. */
  defaultPath: string
  buttonLabel?: string
}

export interface MediaSource {
  /**
   * Chooses what a media address plays, once a load. The answer names the choice in characters that fit a
   * path, and every later range is asked of it; null when there is nothing to play.
   */
  choose(address: string): string | null
  /** The bytes of a chosen source. */
  respond(source: string, range: string | undefined): MediaResponse | Promise<MediaResponse>
}

export interface MediaResponse {
  status: number
  headers: Record<string, string>
  body: string | Readable
}
