import type { ReaderHost } from '../ReaderHost'
import type { ReaderState } from '../ReaderPane'

/** Whether the reader itself leads from codes to the journal and back; else the lens does. */
export const offersSwitch = ({ project, journal, mode }: ReaderHost): boolean =>
  project.method_type === 'framework' && journal !== undefined && mode !== 'familiarise'

/** Whether the journal stands beside the text, where else its codes do. */
export const isNoting = (host: ReaderHost, { isJournalOpen }: ReaderState): boolean =>
  host.mode === 'familiarise' || (offersSwitch(host) && isJournalOpen)
