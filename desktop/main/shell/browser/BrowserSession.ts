import type { Readable, Writable } from 'node:stream'
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping'

type Commands = ProtocolMapping.Commands
type Events = ProtocolMapping.Events

/** A conversation with the browser, or with one page of it. */
export interface BrowserSession {
  ask<Name extends keyof Commands>(
    command: Name,
    ...params: Commands[Name]['paramsType']
  ): Promise<Commands[Name]['returnType']>
  /** Asks for something whose answer nobody waits for: the page may have gone meanwhile. */
  tell<Name extends keyof Commands>(command: Name, ...params: Commands[Name]['paramsType']): void
  on<Name extends keyof Events>(event: Name, listener: (params: Events[Name][0]) => void): void
  /** The conversation with one page, by the id that the browser gave it. */
  session(id: string): BrowserSession
}

interface Message {
  id?: number
  sessionId?: string
  method?: string
  params?: unknown
  result?: unknown
  error?: { message: string }
}

interface Waiting {
  resolve: (result: never) => void
  reject: (reason: Error) => void
}

/** Speaks the browser's protocol over its private pipe: one JSON text and a zero byte each way. */
export function openSession(input: Writable, output: Readable): BrowserSession {
  const waiting = new Map<number, Waiting>()
  const listeners = new Map<string, ((params: never) => void)[]>()
  let lastId = 0
  let open = true

  const receive = ({ id, sessionId = '', method, params, result, error }: Message) => {
    if (id === undefined) {
      for (const listener of listeners.get(`${sessionId} ${method}`) ?? [])
        listener(params as never)
      return
    }
    const answer = waiting.get(id)
    waiting.delete(id)
    if (error) answer?.reject(new Error(error.message))
    else answer?.resolve(result as never)
  }

  const close = () => {
    open = false
    for (const { reject } of waiting.values()) reject(new Error('The window has closed.'))
    waiting.clear()
  }
  output.on(
    'data',
    splitMessages((text) => receive(JSON.parse(text))),
  )
  output.on('close', close)
  output.on('error', close)
  input.on('error', close)

  const session = (sessionId = ''): BrowserSession => {
    const ask: BrowserSession['ask'] = (method, ...[params]) =>
      new Promise((resolve, reject) => {
        if (!open) return reject(new Error('The window has closed.'))
        const id = ++lastId
        waiting.set(id, { resolve, reject })
        const message = { id, method, params, sessionId: sessionId || undefined }
        input.write(`${JSON.stringify(message)}\0`)
      })
    return {
      ask,
      tell: (command, ...params) => void ask(command, ...params).catch(() => {}),
      on(event, listener) {
        const key = `${sessionId} ${event}`
        listeners.set(key, [...(listeners.get(key) ?? []), listener as (params: never) => void])
      },
      session,
    }
  }
  return session()
}

/** Joins what the pipe gives into texts that end with a zero byte. */
function splitMessages(onText: (text: string) => void): (chunk: Buffer) => void {
  let parts: Buffer[] = []
  return (chunk) => {
    let start = 0
    for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, start)) {
      const text = Buffer.concat([...parts, chunk.subarray(start, end)]).toString()
      parts = []
      start = end + 1
      onText(text)
    }
    if (start < chunk.length) parts.push(chunk.subarray(start))
  }
}
