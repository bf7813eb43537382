/*
 * Shows one of four views in the side panel, chosen from the state of the pane. An inspected turn
 * comes before the notebook, and the notebook before the list of codes or passages. The tabs write
 * to that same state and the panel draws itself from it, so no view is kept here.
 */
import { memo, useLayoutEffect, useRef } from 'react'
import { recordIn } from '../../../study/recordIn'
import type { Used } from '../codeUse'
import { PassagesList } from '../PassagesList'
import { closeSide, SIDE_ID } from '../sidePanel'
import { useReader } from '../useReader'
import { CodeBank } from './CodeBank'
import { RtaAnnotationInspector } from './RtaAnnotationInspector'
import type { RtaProps } from './RtaProps'
import styles from './RtaSide.module.css'

interface RtaSideProps extends RtaProps {
  /** It stands over the text, or nowhere until it is called. */
  isHidden: boolean
  used: Used
}

/** Beside the text, or over it: codes, passages, the notebook, or what lies on one turn. */
export const RtaSide = memo(function RtaSide({ isHidden, used, ...reader }: RtaSideProps) {
  const { pane, host, material, rta, look } = reader
  const isSideCalled = useReader(pane, (state) => state.isSideCalled)
  // Looked up among the turns at hand: if the inspected turn isn't one of them, the panel falls
  // back to the view beneath.
  const inspected = useReader(pane, ({ inspectedTurn }) => recordIn(material.turns, inspectedTurn))
  /** What a turn that is looked into lies over. */
  const tabbed = useReader(pane, ({ isJournalOpen, sideView }) =>
    isJournalOpen ? 'notebook' : sideView,
  )
  const view = inspected ? 'codes here' : tabbed
  // Clears the inspected turn, which would otherwise go on covering the chosen view. Opening the
  // notebook leaves sideView alone: from passages to notebook, it still says passages, and that
  // list is back once the notebook closes.
  const show = (view: 'codes' | 'passages' | 'notebook') =>
    pane.set({
      inspectedTurn: '',
      isPickerOpen: false,
      isJournalOpen: view === 'notebook',
      ...(view !== 'notebook' && { sideView: view }),
    })
  // Pressed follows the view beneath, so a tab stays marked while a turn is inspected, and
  // pressing it returns there.
  const tab = (name: string, to: 'codes' | 'passages' | 'notebook') => (
    <button type="button" aria-pressed={tabbed === to} onClick={() => show(to)}>
      {name}
    </button>
  )
  const side = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each view begins at its top.
  useLayoutEffect(() => {
    // Runs before the browser paints, so the old scroll position is never seen. The turn's id is
    // among the triggers because going from one inspected turn to another leaves the view's name
    // the same.
    if (side.current) side.current.scrollTop = 0
  }, [view, inspected?.id])
  return (
    <div ref={side} id={SIDE_ID} className={styles.side} inert={rta.focus && !isSideCalled}>
      <fieldset aria-label="Coding side panel" className={styles.tabs}>
        {tab('Codes', 'codes')}
        {tab('Passages', 'passages')}
        {tab('Notebook', 'notebook')}
      </fieldset>
      {isHidden && isSideCalled && (
        <button type="button" className={styles.close} onClick={() => closeSide(pane)}>
          Close {view}
        </button>
      )}
      {inspected && <RtaAnnotationInspector key={inspected.id} {...reader} turn={inspected} />}
      {view === 'notebook' && host.journal}
      {view === 'codes' && <CodeBank {...reader} used={used} />}
      {view === 'passages' && <PassagesList {...reader} tones={look.tones} />}
    </div>
  )
})
