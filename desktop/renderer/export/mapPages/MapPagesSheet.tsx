/*
 * Puts the preview, the choices and the footer into one dialog.
 */
import { LargeDialog } from '../../frame/dialogs/LargeDialog'
import { MapPagesChoices } from './MapPagesChoices'
import { MapPagesFooter } from './MapPagesFooter'
import { MapPagesPreview } from './MapPagesPreview'
import styles from './MapPagesSheet.module.css'
import { whatIsPrinted } from './mapWords'
import { type MapPagesProps, useMapPages } from './useMapPages'

interface MapPagesSheetProps extends MapPagesProps {
  onClose: () => void
}

/** Makes pages of a map: to cut out and sort by hand, or to pin to a wall. */
export function MapPagesSheet({ onClose, ...props }: MapPagesSheetProps) {
  // Called once here, so that all three parts work on the same state. A choice made in one shows
  // in the pages of another, and a running job marks the dialog as busy until way is undefined
  // again.
  const pages = useMapPages(props)
  const { source, sending } = pages
  return (
    <LargeDialog
      title="Print or save as PDF"
      about={`${source ? whatIsPrinted(source) : 'A map'}, to print, cut out and sort by hand.`}
      className={styles.box}
      isBusy={sending.way !== undefined}
      onClose={onClose}
    >
      <MapPagesPreview {...pages} />
      <MapPagesChoices pages={pages} />
      <MapPagesFooter {...pages} />
    </LargeDialog>
  )
}
