import type { StorageSummary } from '../shared/settings/storage'

const MB = 1024 ** 2

/** One study of 1.2 GB and a stray file, with what the test is about laid over it. */
export const makeStorage = (fields: Partial<StorageSummary> = {}): StorageSummary => ({
  dataFolder: '/home/ada/Kelpwick Lantern',
  projectsFolder: '/home/ada/Kelpwick Lantern/projects',
  databaseFile: '/home/ada/Kelpwick Lantern/kelpwick.db',
  projectCount: 1,
  managedBytes: 1.2 * 1024 * MB,
  leftoverFolders: 0,
  temporaryBytes: 3 * MB,
  temporaryDetail: { cacheBytes: 2 * MB, strayFileBytes: MB, strayFiles: 1 },
  activeJobs: 0,
  modelPath: null,
  ...fields,
})
