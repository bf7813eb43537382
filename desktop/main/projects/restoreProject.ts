import { existsSync, readdirSync } from 'node:fs'
import { mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import { twoDigits } from '../../shared/plain/formatTimestamp'
import type { DesktopShell } from '../shell/DesktopShell'
import { refreshPseudonymised } from '../transcript/refreshPseudonymised'
import { addCopiedProject } from './addCopiedProject'
import { reading } from './backupManifest'
import { whileCopying } from './copyInProgress'
import { type ProjectRows, titleOfCopy } from './projectRows'
import { inScratchFolder } from './scratchFolders'
import { unpackBackup } from './unpackBackup'

interface RestoreReply {
  projectId: string
  had_manifest: boolean
}

/** Asks for a backup and makes a new project of it. Null when none was chosen. */
export async function restoreProject(desktop: DesktopShell): Promise<RestoreReply | null> {
  const archive = await desktop.chooseFile({
    title: 'Restore a project backup',
    filters: [{ name: 'Kelpwick backup', extensions: ['zip'] }],
  })
  return archive ? restoreBackup(archive) : null
}

export const restoreBackup = (archive: string): Promise<RestoreReply> =>
  whileCopying(undefined, (signal) =>
    inScratchFolder(async (scratch) => {
      const folder = join(scratch, 'project')
      await mkdir(folder)
      const manifest = await unpackBackup(archive, folder, signal)
      const rows = manifest ?? rowsOfFolder(folder)
      const now = new Date().toISOString()
      const title = titleOfCopy(rows.project.title ?? 'Restored project', '(restored)')
      const project = { ...rows.project, title, created_at: now, updated_at: now }
      // The list of names was not restored: which interviews miss some of it is found out next.
      const transcripts = rows.transcripts.map((row) => ({ ...row, lost_names: 1 }))
      const { id } = await reading(
        addCopiedProject(folder, { ...rows, project, transcripts }, signal),
      )
      await refreshPseudonymised(id)
      return { projectId: id, had_manifest: manifest !== null }
    }),
  )

/** What can be told from the files alone: one interview for each document. */
function rowsOfFolder(folder: string): ProjectRows {
  const transcripts = join(folder, 'transcripts')
  const names = existsSync(transcripts) ? readdirSync(transcripts).sort() : []
  return {
    project: { method_type: 'other' },
    audio_files: [],
    transcripts: names
      .filter((name) => name.endsWith('.json') && !name.endsWith('.diarised.json'))
      .map((name, index) => ({
        id: name.slice(0, -'.json'.length),
        json_path: `transcripts/${name}`,
        title: `Interview ${twoDigits(index + 1)}`,
        language: '',
        model_size: '',
      })),
    speakers: [],
  }
}
