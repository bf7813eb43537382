import { confirmDialog } from '../frame/dialogs/confirmDialog'
import { THIS_COMPUTER } from './thisComputer'

/** Asks twice: what goes with it can't be brought back. */
export const confirmDataDeletion = async (): Promise<boolean> =>
  (await confirmDialog({
    title: 'Delete all local Kelpwick data?',
    confirmLabel: 'Continue',
    body: (
      <>
        <p>
          This removes everything Kelpwick manages on {THIS_COMPUTER}: every project with its copied
          and converted audio, transcripts, analysis, quotations, themes, reflexive diary, notes,
          pseudonym map and change history, Kelpwick’s database and temporary files, and your
          settings, including which transcription model to use.
        </p>
        <p>
          It does not remove Kelpwick itself (its built-in transcription and speaker-identification
          models leave with it when you uninstall it), files you exported or copied elsewhere, the
          audio files you imported from, Time Machine or other backups, or cloud copies made by
          other services.
        </p>
        <p>Kelpwick will then quit and start again as if newly installed.</p>
      </>
    ),
  })) &&
  confirmDialog({
    title: 'Delete all local Kelpwick data',
    danger: true,
    confirmLabel: 'Delete all local data',
    typedWord: 'DELETE',
    body: 'This cannot be undone from within Kelpwick.',
  })
