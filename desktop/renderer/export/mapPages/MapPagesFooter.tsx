/*
 * Shows what came of the last printing or saving and offers the two buttons that start one. An
 * error takes the place of the note, a saved path is shown whenever there is one, and the page
 * count appears only when none of the three is there.
 */
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import text from '../../frame/controls/text.module.css'
import { SavedAs } from '../SavedAs'
import styles from './MapPagesFooter.module.css'
import type { MapPages } from './useMapPages'

/** What came of the pages, and the ways out. */
export function MapPagesFooter({ pages, cut, sending, send }: MapPages) {
  // way is 'print' or 'pdf' while that job runs and undefined otherwise. It picks the button whose
  // words change, and through isHeld it disables both, so a second job cannot be started from here
  // meanwhile.
  const { way, outcome, fail } = sending
  const { error, note, path } = outcome
  const total = pages?.count ?? 0
  // Cards that are still being measured may have words on them that nobody wants there any more.
  const isHeld = total === 0 || !cut.isSet || way !== undefined
  return (
    <footer className={styles.footer}>
      <div className={styles.outcome}>
        <Failure error={error} />
        {!error && note && <p role="status">{note}</p>}
        {path && <SavedAs path={path} onError={fail} />}
        {!error && !note && !path && total > 0 && (
          <p className={text.quiet}>{countOf(total, 'page')}, A4</p>
        )}
      </div>
      <button
        type="button"
        className={buttons.button}
        disabled={isHeld}
        onClick={() => send('print')}
      >
        {way === 'print' ? 'Printing…' : 'Print…'}
      </button>
      <button
        type="button"
        className={buttons.primary}
        disabled={isHeld}
        onClick={() => send('pdf')}
      >
        {way === 'pdf' ? 'Saving…' : 'Save PDF'}
      </button>
    </footer>
  )
}
