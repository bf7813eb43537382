import { type Mock, vi } from 'vitest'
import { routes } from '../main/app/requestHandlers'
import { api } from './api'

// Modules of the page listen to its window as soon as they are read.
for (const name of ['addEventListener', 'removeEventListener']) vi.stubGlobal(name, vi.fn())

/** Nobody listens to what is told meanwhile. */
const request = { window: { post: () => undefined } }

/**
 * Has the application's own handlers answer the page's requests, in the test's process. It goes before
 * `renderer/frame/api` is read:
 *
 *   vi.mock('../frame/api', async (importOriginal) => {
 *     ;(await import('../../testing/answerFromHandlers')).answerFromHandlers()
 *     return importOriginal()
 *   })
 */
export function answerFromHandlers(heard: (operation: string) => void = () => undefined): void {
  for (const [operation, { handler }] of routes) {
    const within = (group: unknown, name: string) => (group as Record<string, unknown>)[name]
    const asked = operation.split('.').reduce(within, api) as Mock
    asked.mockImplementation(async (...args) => {
      heard(operation)
      return structuredClone(await handler(request as never, ...args))
    })
  }
  vi.stubGlobal('window', { kelpwick: api })
}
