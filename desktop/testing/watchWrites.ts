import fs from 'node:fs'
import { syncBuiltinESMExports } from 'node:module'

const NEED_ROOM = ['writeFileSync', 'appendFileSync'] as const
const NEED_NONE = ['renameSync', 'unlinkSync', 'rmSync', 'linkSync'] as const

/** Does the work, and calls back before each of its steps on the disk. A failure thrown there is the disk's own. */
export function watchWrites(work: () => void, before: (needsRoom: boolean) => void): void {
  let isWatching = true
  const watch = (needsRoom: boolean) => {
    if (!isWatching) return
    // What the callback writes is no step of the work.
    isWatching = false
    try {
      before(needsRoom)
    } finally {
      isWatching = true
    }
  }
  const names = [...NEED_ROOM, ...NEED_NONE]
  const real = Object.fromEntries(names.map((name) => [name, fs[name]]))
  const watched = names.map((name) => {
    const write = (...args: unknown[]) => {
      watch(NEED_ROOM.some((each) => each === name))
      return Reflect.apply(real[name] as () => unknown, fs, args)
    }
    return [name, write]
  })
  const replace = (functions: object) => {
    Object.assign(fs, functions)
    // Other files have imported them by name.
    syncBuiltinESMExports()
  }
  replace(Object.fromEntries(watched))
  try {
    work()
  } finally {
    replace(real)
  }
}
