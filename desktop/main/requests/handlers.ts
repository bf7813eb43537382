import type { Operation, Push } from '../../bridge/operation'
import type { OkReply } from '../../bridge/replies'
import type { DesktopShell, ShellWindow } from '../shell/DesktopShell'

/** What a handler is given beside the arguments. */
export interface RequestContext {
  /** The window that asked: progress goes back to it, and printing prints it. */
  readonly window: ShellWindow
  readonly desktop: DesktopShell
}

/** One handler for each operation of a group: a missing or changed one does not compile. */
export type Handlers<Group> = {
  [Name in keyof Group as Group[Name] extends Push<never>
    ? never
    : Name]: Group[Name] extends Operation<infer Args, infer Reply>
    ? (request: RequestContext, ...args: Args) => Reply | Promise<Reply>
    : Handlers<Group[Name]>
}

export const OK: OkReply = { ok: true }
