/*
 * Shows the list of codes beside the passages of the one in hand, and leads back to the interview.
 * What had the focus at the first render is remembered, so that closing can return it there.
 */
import { useState } from 'react'
import { flushSync } from 'react-dom'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import pane from '../../studio/pane.module.css'
import type { StageHost } from '../StageHost'
import { StageTools } from '../StageTools'
import styles from '../themes/ThemesStage.module.css'
import { CodeDetail } from './CodeDetail'
import { CodeList } from './CodeList'

/** What the codes gather across the study, in place of the interview that is coded. */
export function CodeCollection({ bar, codeId, reading }: StageHost) {
  /** What led here. It is hidden with the interview until then. */
  const [opener] = useState(() => document.activeElement)
  // One element for two places: the bar's end and, while the text has the whole window, the page
  // itself.
  const goBack = (
    <button
      type="button"
      aria-pressed
      className={buttons.quiet}
      onClick={() => {
        // The interview has to be visible again before `focus` is called, as a hidden element
        // can't take it. Without `flushSync`, React would update the page only after this handler.
        flushSync(reading.closeCollection)
        if (opener instanceof HTMLElement) opener.focus({ preventScroll: true })
      }}
    >
      Return to source
    </button>
  )
  return (
    <>
      <StageTools bar={bar}>{goBack}</StageTools>
      {reading.isAlone && <div>{goBack}</div>}
      <div data-fills="" className={styles.workbench}>
        <CodeList />
        <section aria-label="Code collection details" className={pane.pane}>
          <div key={codeId} className={pane.scroller}>
            {codeId ? (
              <CodeDetail isCollection />
            ) : (
              <p className={fields.hint}>Choose a code to see its passages across the dataset.</p>
            )}
          </div>
        </section>
      </div>
    </>
  )
}
