import { isOperation, isPush } from '../../bridge/operation'
import type { Handlers } from './handlers'

/** Stands for a handler that does not exist yet. It says so, and never pretends that something was done. */
export function notBuilt(): never {
  throw new Error('Kelpwick can’t do this yet. Nothing was changed.')
}

/** For a group of the catalogue without any handler. */
export function notBuiltGroup<Group extends object>(group: Group): Handlers<Group> {
  const handlers = Object.entries(group)
    .filter(([, entry]) => !isPush(entry))
    .map(([name, entry]) => [name, isOperation(entry) ? notBuilt : notBuiltGroup(entry)])
  return Object.fromEntries(handlers)
}
