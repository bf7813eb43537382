import { test as base } from 'vitest'
import { Kelpwick } from './KelpwickWindow'

export type { Kelpwick }

/** Gives each test the application, open in its window. */
export const test = base.extend<{ kelpwick: Kelpwick }>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads from it that nothing else is needed.
  kelpwick: async ({}, use) => {
    const kelpwick = new Kelpwick()
    try {
      await kelpwick.start()
      await use(kelpwick)
    } finally {
      await kelpwick.remove()
    }
  },
})
