/*
 * Offers the pseudonym choice and two buttons that write the given quotations as a table or as a
 * document. Both buttons go through one helper, which wraps the request with its messages and
 * hands it to the runner that the parent owns.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { countOf } from '../../../shared/plain/countOf'
import { loadWordStyle, useExportAnonymised } from '../../export/exportPreferences'
import { PseudonymChoice } from '../../export/PseudonymChoice'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import type { useFileExport } from '../useFileExport'

interface ExportQuotesProps {
  projectId: string
  /** Those that pass the filters. */
  quotations: readonly Annotation[]
  /**
   * Owned by the parent, which also shows what the runner tells.
   */
  file: ReturnType<typeof useFileExport>
}

/** Makes a file of the quotations on the screen. */
export function ExportQuotes({ projectId, quotations, file }: ExportQuotesProps) {
  const [anonymised] = useExportAnonymised(projectId)
  // Just the ids are sent, in the order of the list received, so the order on the screen reaches
  // the export.
  const ids = quotations.map(({ id }) => id)
  const write = (request: Parameters<typeof file.run>[0]['request']) =>
    file.run({
      request,
      written: `Exported ${countOf(ids.length, 'quote')}`,
      failed: 'The quotations could not be exported',
    })
  const options = { anonymised }
  // Holds both buttons at once: while one export runs the other can't be started, and without ids
  // there is nothing to write.
  const isHeld = file.isRunning || ids.length === 0
  return (
    <>
      <PseudonymChoice
        projectId={projectId}
        title="Quotes, speaker labels and memos go through the pseudonym map before they are written"
      />
      <button
        type="button"
        className={buttons.button}
        disabled={isHeld}
        onClick={() => write(() => api.quoteBank.exportCsv(projectId, ids, options))}
      >
        Export table
      </button>
      <button
        type="button"
        className={buttons.button}
        disabled={isHeld}
        onClick={() =>
          write(() =>
            api.quoteBank.exportDocx(projectId, ids, { ...options, wordStyle: loadWordStyle() }),
          )
        }
      >
        Export document
      </button>
    </>
  )
}
