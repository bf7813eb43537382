import type { Kelpwick } from '../../bridge/catalogue/catalogue'
import { finishIfClosing } from './saving/lastWrites'

declare global {
  interface Window {
    readonly kelpwick: Kelpwick
  }
}

/** The operation by its place in the catalogue, such as "codebook.add". */
type ReplyListener = (operation: string, reply: unknown, args: readonly unknown[]) => void

let listener: ReplyListener = () => undefined

/** Has every reply told to one listener, before it reaches whoever asked. */
export function onReply(hear: ReplyListener): void {
  listener = hear
}

type Method = (...args: unknown[]) => unknown

/** The same methods, whose replies are told. */
const told = <Group extends object>(group: Group, path = ''): Group =>
  Object.fromEntries(
    Object.entries(group).map(([name, entry]: [string, Method | object]) => [
      name,
      typeof entry === 'function'
        ? toldMethod(entry as Method, path + name)
        : told(entry, `${path}${name}.`),
    ]),
  ) as Group

const toldMethod =
  (method: Method, operation: string): Method =>
  (...args) => {
    const answer = method(...args)
    // A subscription answers at once.
    if (!(answer instanceof Promise)) return answer
    const heard = answer.then((reply) => {
      try {
        listener(operation, reply, args)
      } catch (mistake) {
        // What was asked for is done all the same.
        reportError(mistake)
      }
      return reply
    })
    finishIfClosing(heard)
    return heard
  }

/** Every request to the main process goes through here: `api.<group>.<operation>(…)`. */
export const api = told(window.kelpwick)
