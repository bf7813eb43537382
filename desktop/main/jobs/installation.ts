/** Where the application's own files are, among them the worker and the models that come with it. */
interface Installation {
  /** False when it runs from its source folder. */
  packaged: boolean
  applicationFolder: string
  resourcesFolder: string
}

let current: Installation | undefined

/** Called once at start-up, before any worker runs. */
export function setInstallation(found: Installation): void {
  current = found
}

export function installation(): Installation {
  if (!current) throw new Error('Installation not known: call setInstallation() first')
  return current
}
