import type { BrowserSession } from '../browser/BrowserSession'

/** What the browser keeps to be quicker, but not what the page stored for good. */
const TEMPORARY = 'shader_cache,cache_storage,service_workers,cookies,file_systems,indexeddb'

export async function clearCaches(page: BrowserSession, origin: string): Promise<void> {
  // Scripts that the browser has compiled go with this, too.
  await page.ask('Network.clearBrowserCache')
  await page.ask('Storage.clearDataForOrigin', { origin, storageTypes: TEMPORARY })
}

export async function clearStorage(page: BrowserSession, origin: string): Promise<void> {
  await page.ask('Storage.clearDataForOrigin', { origin, storageTypes: 'all' })
}
