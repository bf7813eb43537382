/*
 * Puts the question before a deletion and deletes nothing itself. The promise gives the answer,
 * and the dashboard goes on only when it is true, so the text must keep to what a deletion really
 * removes.
 */
import { confirmDialog } from '../frame/dialogs/confirmDialog'

export const confirmProjectDeletion = (title: string): Promise<boolean> =>
  confirmDialog({
    title: `Delete “${title}”?`,
    danger: true,
    confirmLabel: 'Delete project',
    body: (
      <>
        <p>
          This removes this project's locally stored Kelpwick data from this computer: its
          transcripts, copied audio, analysis, notes, reflexive diary, pseudonym map and change
          history, and the exports Kelpwick created inside the project folder.
        </p>
        <p>
          Files you exported or copied elsewhere, and the original recordings you imported from, are
          not removed.
        </p>
      </>
    ),
  })
