import type { OutputPathReply } from '../../bridge/replies'
import type { DataFileOptions, ExportOption } from '../../shared/export/exportStyle'
import { type DataFile, type DataFileKey, dataFilesOf } from '../../shared/export/studyExports'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Fold } from '../frame/controls/Fold'
import text from '../frame/controls/text.module.css'
import { usePart } from '../frame/SharedState'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import styles from './DataFiles.module.css'
import { saved } from './DocumentCard'
import { ExportFailure } from './ExportFailure'
import { BUSY } from './ResultRow'
import { SavedAs } from './SavedAs'
import type { ExportDesk } from './useExportDesk'

type Write = (desk: ExportDesk, options: DataFileOptions) => Promise<OutputPathReply>

/** The main process has a writer for each file of one interview. */
const ofInterview =
  (option: ExportOption): Write =>
  ({ project, interview, style }) =>
    api.export.run(project.id, interview?.id ?? '', option, style)

const WRITERS: Record<DataFileKey, Write> = {
  ipa_statements: ({ project }, options) => api.ipa.exportStatementsCsv(project.id, options),
  ipa_quote_table: ({ project }, options) => api.ipa.exportQuoteTable(project.id, options),
  ipa_matrix: ({ project }, options) => api.ipa.exportMatrix(project.id, options),
  ipa_csv: ofInterview('ipa_csv'),
  rta_csv: ({ project }, options) => api.reflexive.export(project.id, 'csv', options),
  framework_csv: ({ project }, options) => api.framework.export(project.id, 'csv', options),
  ipa_summary: ({ project }, options) => api.ipa.exportSummary(project.id, options),
  codebook_md: ({ project }, options) => api.codebook.exportMarkdown(project.id, options),
  obsidian: ofInterview('obsidian'),
}

/** Files that other programs read, for the few who need them. */
export const DataFiles = ({ desk }: { desk: ExportDesk }) => (
  <Fold title={<h2>More formats: data files for Excel and Obsidian</h2>}>
    <p className={styles.about}>
      Per-interview files use the interview chosen in the Transcript card. All of them follow the
      pseudonym switch above. Spreadsheets write times as Excel and Numbers read them.
    </p>
    <ul>
      {dataFilesOf(desk.project.method_type).map((file) => (
        <DataFileRow key={file.key} desk={desk} file={file} />
      ))}
    </ul>
  </Fold>
)

interface DataFileRowProps {
  desk: ExportDesk
  file: DataFile & { key: DataFileKey }
}

function DataFileRow({ desk, file }: DataFileRowProps) {
  const { runs, style, interview } = desk
  const { key, title, format, description, isOfInterview } = file
  const running = usePart(runs, (state) => state.running)
  const { path, ...outcome } = usePart(runs, (state) => state.outcomes[key]) ?? {}
  const { anonymised } = style
  const steady = useSteadyFocus<HTMLLIElement>()
  return (
    <li {...steady} className={styles.file}>
      <div className={styles.words}>
        <h3>
          {title} <span className={text.small}>{format}</span>
        </h3>
        <p className={text.quiet}>{description}</p>
        <ExportFailure {...outcome} onMended={() => runs.forgive(key)} />
        {path && <SavedAs path={path} onError={(sentence) => runs.fail(key, sentence)} />}
      </div>
      <button
        type="button"
        aria-label={`Export: ${title}`}
        className={buttons.button}
        disabled={running !== undefined || (isOfInterview && !interview)}
        onClick={() => runs.run(key, 'file', () => saved(WRITERS[key](desk, { anonymised })))}
      >
        {running?.key === key ? BUSY.file : 'Export'}
      </button>
    </li>
  )
}
