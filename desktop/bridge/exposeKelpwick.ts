/*
 * Puts a `kelpwick` object on the page's global scope, with a function for every operation and
 * push of the catalogue. A call gets a number, is kept in `waiting` and goes out as JSON text; the
 * one listener finds it again by the id of the reply and settles its promise. Pushes carry a name
 * instead of an id and go to the callbacks kept in `listeners`.
 */
import { catalogue } from './catalogue/catalogue'
import { type PushMessage, packArgument, type ReplyMessage, type RequestMessage } from './messages'
import { isOperation, isPush } from './operation'
import type { PageChannel } from './PageChannel'

/** In scope only while this script runs: the desktop shell puts it there. */
declare const channel: PageChannel

interface Waiting {
  resolve: (value: unknown) => void
  reject: (reason: Error) => void
}

const waiting = new Map<number, Waiting>()
const listeners = new Map<string, Set<{ callback: (payload: unknown) => void }>>()
let lastId = 0

channel.listen((text) => {
  const message = JSON.parse(text) as ReplyMessage | PushMessage
  if ('push' in message) {
    // Walks a copy, so a callback may unsubscribe or subscribe others without changing this round.
    for (const { callback } of [...(listeners.get(message.push) ?? [])]) callback(message.payload)
    return
  }
  const request = waiting.get(message.id)
  waiting.delete(message.id)
  if ('error' in message) {
    const { id, error, ...facts } = message
    request?.reject(Object.assign(new Error(error), facts))
  } else request?.resolve(message.value)
})

function request(operation: string, args: readonly unknown[]): Promise<unknown> {
  return new Promise((resolve, reject) => {
    const id = ++lastId
    const message: RequestMessage = { id, operation, args: args.map(packArgument) }
    // Turned into text before it is kept: arguments that JSON refuses reject the promise and leave
    // nothing in `waiting`.
    const text = JSON.stringify(message)
    waiting.set(id, { resolve, reject })
    channel.send(text)
  })
}

function subscribe(name: string, callback: (payload: unknown) => void): () => void {
  // A new object each time, so a callback subscribed twice is called twice and each subscription
  // ends on its own.
  const listener = { callback }
  const all = listeners.get(name) ?? new Set()
  listeners.set(name, all.add(listener))
  return () => void all.delete(listener)
}

/** The methods of a group, frozen all the way down. */
function methodsOf(group: object, path: string): object {
  const methods = Object.entries(group).map(([name, entry]: [string, object]) => {
    const full = path + name
    if (isOperation(entry)) return [name, (...args: unknown[]) => request(full, args)]
    if (isPush(entry)) {
      return [name, (callback: (payload: unknown) => void) => subscribe(entry.push, callback)]
    }
    return [name, methodsOf(entry, `${full}.`)]
  })
  return Object.freeze(Object.fromEntries(methods))
}

Object.defineProperty(globalThis, 'kelpwick', { value: methodsOf(catalogue, ''), enumerable: true })
