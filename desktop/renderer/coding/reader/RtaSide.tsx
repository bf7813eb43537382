/*
 * The panel beside the text, with tabs for codes, passages and the notebook. What it shows is
 * derived from the pane on each render, and the tabs only write to the pane. In focus the panel is
 * inert until it is called, and when it is hidden but called it gets a button to close it.
 */
import buttons from '../../frame/controls/buttons.module.css'
import choices from '../../frame/controls/ChoiceRow.module.css'
import { PassagesList } from './PassagesList'
import type { RtaProps } from './RtaProps'
import styles from './RtaSide.module.css'
import { hideSide } from './sidePanel'
import { useReader } from './useReader'

export const SIDE_ID = 'rta-reader-side'

/** Beside the text, or over it: codes, passages, the notebook, or what lies on one turn. */
export function RtaSide({ isHidden, ...reader }: RtaProps & { isHidden: boolean }) {
  const { pane, host, rta } = reader
  const { sideView, isJournalOpen, isSideCalled, inspectedTurn } = useReader(pane, (all) => all)
  // An inspected turn goes before the notebook, and the notebook before the last side view. 'codes
  // here' is no tab's name, so no tab is pressed then.
  const view = inspectedTurn ? 'codes here' : isJournalOpen ? 'notebook' : sideView
  // The inspected turn has to be cleared, or it would go on covering the view asked for. Opening
  // the notebook leaves `sideView` as it was.
  const show = (view: 'codes' | 'passages' | 'notebook') =>
    pane.set({
      inspectedTurn: '',
      isPickerOpen: false,
      isJournalOpen: view === 'notebook',
      ...(view !== 'notebook' && { sideView: view }),
    })
  const tab = (name: string, to: 'codes' | 'passages' | 'notebook') => (
    <button type="button" aria-pressed={view === to} onClick={() => show(to)}>
      {name}
    </button>
  )
  return (
    <div id={SIDE_ID} className={styles.side} inert={rta.focus && !isSideCalled}>
      <fieldset aria-label="Coding side panel" className={choices.options}>
        {tab('Codes', 'codes')}
        {tab('Passages', 'passages')}
        {tab('Notebook', 'notebook')}
      </fieldset>
      {isHidden && isSideCalled && (
        <button type="button" className={buttons.quiet} onClick={() => hideSide(pane)}>
          Close {view}
        </button>
      )}
      {view === 'notebook' && host.journal}
      {view === 'passages' && <PassagesList {...reader} />}
    </div>
  )
}
