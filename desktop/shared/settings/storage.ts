/** What the application keeps on this computer. Sizes are bytes, paths absolute. */
export interface StorageSummary {
  dataFolder: string
  projectsFolder: string
  databaseFile: string
  projectCount: number
  managedBytes: number
  /** Project folders that no project names any more. */
  leftoverFolders: number
  temporaryBytes: number
  temporaryDetail: { cacheBytes: number; strayFileBytes: number; strayFiles: number }
  activeJobs: number
  /** The transcription model folder the researcher chose, if any. */
  modelPath: string | null
}

export interface ClearTemporaryResult {
  bytesBefore: number
  bytesAfter: number
  strayFilesRemoved: number
  /** Still in use now, removed at the next start. */
  deferredBytes: number
}

export interface ProjectDeletionResult {
  ok: true
  title: string
  filesRemoved: number
  bytesFreed: number
}

export interface DeleteAllResult {
  ok: true
  relaunching: true
  projectsRemoved: number
  bytesFreed: number
}
