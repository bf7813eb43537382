/** The address at which a player finds a recording. */
export const recordingSource = (projectId: string, recordingId: string): string =>
  `kw-audio://${projectId}/${recordingId}`
