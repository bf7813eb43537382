/*
 * Measures backing up, restoring and duplicating a study that holds a recording of a gigabyte. The
 * backup is compared with a plain use of yazl on the same folder, while a timer notes the highest
 * memory of the process. The archive left by that comparison is what gets restored, so the
 * restoring has to come second.
 */
import {
  createWriteStream,
  readdirSync,
  rmSync,
  statSync,
  truncateSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { ZipFile } from 'yazl'
import { writeBackup } from '../../desktop/main/projects/backupProject'
import { duplicateProject } from '../../desktop/main/projects/duplicateProject'
import { restoreBackup } from '../../desktop/main/projects/restoreProject'
import { projectDir, userDataDir } from '../../desktop/main/store/dataFolder'
import { largeStudy } from './largeStudy'
import { longestHold, milliseconds, report, timesAsLong } from './report'

/** Enough to see whether memory grows with what is copied. */
const RECORDING = 2 ** 30

export default async function measureBackups(): Promise<void> {
  const { projectId } = largeStudy()
  const recording = join(projectDir(projectId), 'audio/silence.wav')
  writeFileSync(recording, '')
  // Stretches the empty file to 1,073,741,824 zero bytes without building them in memory, which
  // would spoil the memory figure below.
  truncateSync(recording, RECORDING)
  const archive = join(userDataDir(), 'backup.zip')

  // Taken once the study and the recording exist, so that the figure is growth alone: a rise of
  // 45,000,000 bytes prints as 45 MB.
  const before = process.memoryUsage().rss
  let most = before
  const watch = setInterval(() => {
    most = Math.max(most, process.memoryUsage().rss)
  }, 10)
  report(
    'Backing a large study up, against the bare archive library',
    await timesAsLong(
      () => writeBackup(projectId, archive),
      () => packWithLibrary(projectDir(projectId), archive),
      3,
    ),
    'under 1.2 ×',
  )
  clearInterval(watch)
  report('Memory it takes', `${Math.round((most - before) / 1e6)} MB`, 'under 100 MB')

  const hold = await longestHold(() => restoreBackup(archive))
  report('Longest hold while it is restored', milliseconds(hold), 'under 100 ms')
  const copying = await longestHold(() => duplicateProject(projectId))
  report('Longest hold while it is duplicated', milliseconds(copying), 'under 100 ms')
  // The study is shared, and a recording left behind would weigh on whatever copies it next.
  for (const path of [archive, recording]) rmSync(path)
}

/** Recordings are stored and the rest is compressed, as in a backup. */
async function packWithLibrary(folder: string, archive: string): Promise<void> {
  const zip = new ZipFile()
  for (const name of readdirSync(folder, { recursive: true }).map(String)) {
    const path = join(folder, name)
    // The recursive listing also names folders, which are passed over. Names are relative to the
    // project, so they serve as the paths inside the archive.
    if (statSync(path).isFile()) zip.addFile(path, name, { compress: !name.startsWith('audio') })
  }
  // The output stream finishes only after this call, and the pipeline below waits for that finish.
  zip.end()
  await pipeline(zip.outputStream, createWriteStream(archive))
}
