import type { ReplyMessage, RequestMessage } from '../../bridge/messages'
import { failureFacts, unpackArgument } from '../../bridge/messages'
import type { ArgumentKind } from '../../bridge/operation'
import type { DesktopShell, MessageSender } from '../shell/DesktopShell'
import { logFailure } from '../store/logFailure'
import { checkArguments } from './checkArguments'
import type { RequestContext } from './handlers'
import { mainWindow } from './mainWindow'

/** One operation of the catalogue with the function that does it. */
export interface Route {
  kinds: readonly ArgumentKind[]
  handler: (request: RequestContext, ...args: unknown[]) => unknown
}

/** Answers one text of the page. Others are served while a handler waits for a dialog or a worker. */
export async function answerRequest(
  routes: ReadonlyMap<string, Route>,
  desktop: DesktopShell,
  text: string,
  sender: MessageSender,
): Promise<void> {
  const { id, operation, args } = JSON.parse(text) as RequestMessage
  const reply = (message: ReplyMessage) => sender.reply(JSON.stringify(message))
  try {
    checkSender(sender)
    const route = routes.get(operation)
    if (!route) throw new Error('Kelpwick does not know this request. Nothing was changed.')
    const checked = checkArguments(route.kinds, args.map(unpackArgument))
    reply({ id, value: await route.handler({ window: sender.window, desktop }, ...checked) })
  } catch (error) {
    reply({ id, error: sentenceFor(operation, error), ...failureFacts(error) })
  }
}

/** Only the application's own page may ask: no frame inside it, and no other address. */
function checkSender({ window, topFrame, address }: MessageSender): void {
  const trusted = window === mainWindow() && topFrame && address === window.entryAddress
  if (!trusted) throw new Error('Untrusted IPC sender')
}

/** Failures with a sentence pass unchanged. A mistake in the program has none that a researcher could use. */
export function sentenceFor(operation: string, error: unknown): string {
  const mistake = [TypeError, RangeError, ReferenceError].some((kind) => error instanceof kind)
  if (error instanceof Error && !mistake) return error.message
  logFailure(`${operation} failed`, error)
  return 'Something went wrong. Please try again.'
}
