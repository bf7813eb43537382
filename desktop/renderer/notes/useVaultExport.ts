import { useState } from 'react'
import { loadExportAnonymised } from '../export/exportPreferences'
import { api } from '../frame/api'
import { saveBeforeExport } from '../frame/saving/unsavedWork'
import { useSlowRequest } from '../frame/useSlowRequest'
import type { NotesMessage } from './useOpenNote'

/** Writes all notes and interviews into a folder that the researcher chooses, and shows it. */
export function useVaultExport(projectId: string, tell: (message: NotesMessage) => void) {
  const [isExporting, setExporting] = useState(false)
  const { ask } = useSlowRequest(({ failure: error, ...facts }) => tell({ error, ...facts }))

  async function writeVault() {
    await saveBeforeExport(projectId)
    return api.analysis.exportVault(projectId, { anonymised: loadExportAnonymised(projectId) })
  }

  async function run() {
    tell({})
    setExporting(true)
    const vault = await ask(writeVault(), 'The vault could not be exported')
    setExporting(false)
    if (!vault) return
    tell({ notice: `Vault exported to ${vault.output_path}` })
    // Where no file manager can be opened, the notice still says where it is.
    api.app.revealPath(vault.output_path).catch(() => undefined)
  }

  return { isExporting, run }
}

export type VaultExport = ReturnType<typeof useVaultExport>
