/*
 * Saves a whole project as a zip archive at a place the researcher chooses, but not inside the
 * application's data folder. The writing is registered as a copy, which keeps the project from
 * being deleted meanwhile and lets the end of the application stop it. Inside a scratch folder it
 * takes a snapshot of the files, builds the manifest from the database and then writes both to the
 * archive.
 */
import { realpathSync } from 'node:fs'
import { dirname, isAbsolute, join, relative, sep } from 'node:path'
import type { OutputPathReply } from '../../bridge/replies'
import { exportFileName, titledLabel } from '../export/exportNames'
import { chooseTarget } from '../requests/chooseTarget'
import type { DesktopShell } from '../shell/DesktopShell'
import { userDataDir } from '../store/dataFolder'
import { getProjectMeta } from '../store/projects'
import { BACKUP_MANIFEST_NAME, buildBackupManifest } from './backupManifest'
import { whileCopying } from './copyInProgress'
import type { ProjectRows } from './projectRows'
import { takeSnapshot } from './projectSnapshot'
import { inScratchFolder, noteOutside } from './scratchFolders'
import { unfinishedArchive, writeArchive } from './writeArchive'

/** Asks where to, and writes the whole project there. Null when nothing was chosen. */
export async function backupProject(
  projectId: string,
  desktop: DesktopShell,
): Promise<OutputPathReply | null> {
  // An unknown project throws here, before any dialog opens.
  const title = getProjectMeta(projectId).title.trim() || 'Project'
  const name = exportFileName(titledLabel(title, 'backup'), 'zip')
  // Without its ending, nobody would find it again when it is to be restored.
  const path = await chooseTarget(desktop, '.zip', {
    title: 'Save project backup',
    message:
      "The backup holds this project's audio, transcripts, analysis and exports. The pseudonym map is never included. Keep it somewhere secure.",
    buttonLabel: 'Save backup',
    filters: [{ name: 'Zip archive', extensions: ['zip'] }],
    defaultPath: join(desktop.documentsFolder, name),
  })
  if (!path) return null
  if (isInDataFolder(path)) {
    throw new Error(
      'A backup can’t be kept in Kelpwick’s own folder: it would be deleted with the study, and go into every later backup. Choose another place.',
    )
  }
  await writeBackup(projectId, path)
  return { output_path: path }
}

/** Whichever way leads there. */
function isInDataFolder(path: string): boolean {
  // The folder is resolved rather than the file, which need not exist yet, and links are followed
  // on both sides. From /data, the folder /data/projects gives "projects" and is inside, while
  // /docs gives "../docs" and is not. On Windows another drive gives an absolute path, which is
  // outside too.
  const way = relative(realpathSync(userDataDir()), realpathSync(dirname(path)))
  return !isAbsolute(way) && way.split(sep)[0] !== '..'
}

/** The project as it is now, whatever is done in it while the archive is written. */
export const writeBackup = (projectId: string, path: string): Promise<void> =>
  whileCopying(projectId, (signal) =>
    inScratchFolder((scratch) => {
      // Noted before the archive is begun, so that the next start can find an unfinished one even
      // though it lies outside the data folder.
      noteOutside(scratch, unfinishedArchive(path))
      // Nothing is awaited between the snapshot and the manifest, so the files and the rows
      // describe the same moment. An await here would let a save come between them.
      const snapshot = takeSnapshot(projectId, join(scratch, 'kept'))
      const names = snapshot.files.map(({ name }) => name)
      const manifest = buildBackupManifest(projectId, names)
      const text = { name: BACKUP_MANIFEST_NAME, content: JSON.stringify(manifest, null, 2) }
      return writeArchive(path, folderName(manifest), snapshot, text, signal)
    }),
  )

/**
 * "A/B: Low tide" becomes "AB-Low-tide". Only ASCII letters, digits, underscores, spaces and
 * hyphens survive, so a title in another script may leave nothing, and then the id names the
 * folder.
 */
const folderName = ({ project }: ProjectRows): string =>
  String(project.title)
    .replace(/[^\w\s-]/g, '')
    .replace(/\s+/g, '-')
    .slice(0, 40) || String(project.id)
