import { vi } from 'vitest'
import { routes } from '../main/app/requestHandlers'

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
  const kelpwick = { job: { onProgress: () => () => undefined } }
  for (const [operation, { handler }] of routes) {
    const path = operation.split('.')
    const method = path.pop() as string
    // biome-ignore lint/suspicious/noExplicitAny: groups lie in groups.
    const group = path.reduce<any>((outer, name) => (outer[name] ??= {}), kelpwick)
    group[method] = async (...args: unknown[]) => {
      heard(operation)
      return structuredClone(await handler({} as never, ...args))
    }
  }
  vi.stubGlobal('window', { kelpwick })
}
