const deleted = new Set<string>()

/** Screens that are left only now still save on their way out: what they keep of the project comes to nothing. */
export const markProjectDeleted = (projectId: string) => void deleted.add(projectId)

/** Whether a key, of page storage or of something to save, names a project that was deleted. */
export const isOfDeletedProject = (key: string): boolean =>
  [...deleted].some((projectId) => key.includes(projectId))
