import type { BrowserSession } from '../browser/BrowserSession'
import { cutText } from './cutText'
import pageChannel from './pageChannel.js?raw'
import pageHabits from './pageHabits.js?raw'

/** Where a text came from, and the way back. */
interface PageSender {
  frameId: string
  /** Without query and fragment. */
  address: string
  reply(text: string): void
}

interface PageEvents {
  onText(text: string, sender: PageSender): void
  /** The top frame is about to be unloaded, by a reload or for good. */
  onLeave(how: 'reload' | 'close'): void
}

/** One document of a frame. */
interface Context {
  frameId: string
  /** The function in the page that takes texts; none when the page has gone meanwhile. */
  receiver?: Promise<string | undefined>
  /** What has come of a text whose end is still to come. */
  received: string
}

/** What the page calls to send a text. Its own script takes this off the window again. */
export const BINDING = 'kelpwickRaw'

/** The script that runs before each document of the origin, with the channel closed in. */
export function scriptBeforePage(origin: string, pageScript: string): string {
  return `(() => {
const raw = globalThis.${BINDING}
delete globalThis.${BINDING}
// They would open sockets.
delete globalThis.RTCPeerConnection
delete globalThis.webkitRTCPeerConnection
if (location.origin !== ${JSON.stringify(origin)}) return
const cutText = ${cutText}
const startPage = (channel) => {
${pageScript}
}
${pageHabits}
${pageChannel}
})()`
}

/** Carries texts between the documents of a window and the main process; answers how to reach a frame. */
export function exchangeTexts(page: BrowserSession, { onText, onLeave }: PageEvents) {
  const contexts = new Map<number, Context>()
  const addresses = new Map<string, string>()

  const send = async (context: Context | undefined, text: string) => {
    const objectId = await context?.receiver
    if (!objectId) return
    const parts = cutText(text)
    parts.forEach((part, index) => {
      page.tell('Runtime.callFunctionOn', {
        objectId,
        functionDeclaration: 'function (part, last) { this(part, last) }',
        arguments: [{ value: part }, { value: index === parts.length - 1 }],
        silent: true,
      })
    })
  }

  page.on('Page.frameNavigated', ({ frame }) => addresses.set(frame.id, withoutTail(frame.url)))
  page.on('Page.navigatedWithinDocument', ({ frameId, url }) =>
    addresses.set(frameId, withoutTail(url)),
  )
  page.on('Page.frameDetached', ({ frameId }) => addresses.delete(frameId))
  page.on('Runtime.executionContextCreated', ({ context: { id, auxData } }) => {
    // A frame has others beside its page's own, when a debugger or a test looks at it.
    if (auxData.isDefault) contexts.set(id, { frameId: auxData.frameId, received: '' })
  })
  page.on('Runtime.executionContextDestroyed', ({ executionContextId }) =>
    contexts.delete(executionContextId),
  )
  page.on('Runtime.executionContextsCleared', () => contexts.clear())

  page.on('Runtime.consoleAPICalled', ({ executionContextId, args: [mark, receiver] }) => {
    const context = contexts.get(executionContextId)
    if (mark?.value === 'kelpwick' && receiver?.objectId && context && !context.receiver) {
      context.receiver = keepObject(page, receiver.objectId).catch(() => undefined)
    }
  })

  page.on('Runtime.bindingCalled', ({ executionContextId, payload }) => {
    const context = contexts.get(executionContextId)
    if (!context) return
    const kind = payload[0]
    if (kind === '!') return onLeave(payload === '!reload' ? 'reload' : 'close')
    context.received += payload.slice(1)
    if (kind === '+') return
    const text = context.received
    context.received = ''
    const { frameId } = context
    const address = addresses.get(frameId) ?? ''
    onText(text, { frameId, address, reply: (answer) => send(context, answer) })
  })

  return {
    /** Hands a text to the document that a frame shows now. */
    post(frameId: string, text: string) {
      send(
        [...contexts.values()].findLast((context) => context.frameId === frameId),
        text,
      )
    },
  }
}

/** What the console holds is let go when it is cleared; this stays as long as its document. */
async function keepObject(page: BrowserSession, objectId: string): Promise<string | undefined> {
  const { result } = await page.ask('Runtime.callFunctionOn', {
    objectId,
    functionDeclaration: 'function () { return this }',
    objectGroup: 'channel',
  })
  return result.objectId
}

const withoutTail = (address: string) => address.replace(/[?#].*$/s, '')
