import type { Annotation } from '../../../shared/coding/annotations'
import { countOf } from '../../../shared/plain/countOf'
import { loadWordStyle, useExportAnonymised } from '../../export/exportPreferences'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import type { useFileExport } from '../useFileExport'
import styles from './ExportQuotes.module.css'

interface ExportQuotesProps {
  projectId: string
  /** Those that pass the filters. */
  quotations: readonly Annotation[]
  file: ReturnType<typeof useFileExport>
}

/** Makes a file of the quotations on the screen. */
export function ExportQuotes({ projectId, quotations, file }: ExportQuotesProps) {
  const [anonymised, choosePseudonyms] = useExportAnonymised(projectId)
  const ids = quotations.map(({ id }) => id)
  const write = (request: Parameters<typeof file.run>[0]['request']) =>
    file.run({
      request,
      written: `Exported ${countOf(ids.length, 'quote')}`,
      failed: 'The quotations could not be exported',
    })
  const options = { anonymised }
  const isHeld = file.isRunning || ids.length === 0
  return (
    <>
      <label
        className={styles.pseudonyms}
        title="Quotes, speaker labels and memos go through the pseudonym map before they are written"
      >
        <input
          type="checkbox"
          checked={anonymised}
          onChange={({ target }) => choosePseudonyms(target.checked)}
        />
        Use pseudonyms
      </label>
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
