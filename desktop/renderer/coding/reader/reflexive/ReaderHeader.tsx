/*
 * Draws the reader's header: the interview and its research question, then the tools and the View
 * menu. Focus mode and the question come from rta, while the pane tells whether the side panel has
 * been called out. The panel's state is worked out from both and from the window's narrowness, and
 * its button takes label, aria-expanded and action from that one result. Mark preferences are not
 * kept here; the menu builds changed ones and passes them to changeMarks.
 */
import { useRef } from 'react'
import { changeMarkStyle, type MarkPreferences } from '../../../../shared/coding/markPreferences'
import { whoseInterview } from '../../../../shared/speakers/whoseInterview'
import buttons from '../../../frame/controls/buttons.module.css'
import { ChoiceRow } from '../../../frame/controls/ChoiceRow'
import { EarlierChoice, ListenChoice } from '../../../studio/ReadingChoices'
import { MenuDivider, ViewMenu } from '../../../studio/ViewMenu'
import {
  type ReadingTypography,
  ReadingTypographyRows,
} from '../../../transcript/ReadingTypographyRows'
import { hideSide, isSideHidden, SIDE_ID, showSide } from '../sidePanel'
import { useHeaderFold } from '../useHeaderFold'
import { useReader } from '../useReader'
import { openFind } from './FindBar'
import styles from './ReaderHeader.module.css'
import type { RtaProps } from './RtaProps'
import { useNarrow } from './useNarrow'

/**
 * The keys are the values kept in the preferences, and their order here is the order of the
 * choices. Renaming a key changes what is stored, while changing a name changes just what is read.
 */
const MARKS = { fill: 'Soft fill', underline: 'Underline', margin: 'Margin only', hidden: 'Hidden' }
const COLOURS = { code: 'By code', one: 'One colour', theme: 'By theme' }
/**
 * Object.keys is typed as plain strings. The cast holds as long as the object has no keys beyond
 * those in its type.
 */
const keysOf = <Key extends string>(names: Record<Key, string>) => Object.keys(names) as Key[]

interface ReaderHeaderProps extends RtaProps {
  typography: ReadingTypography
  changeMarks: (marks: MarkPreferences) => void
}

/** Whose interview it is, and how it is read. */
export function ReaderHeader(props: ReaderHeaderProps) {
  const { pane, host, material, rta } = props
  const isNarrow = useNarrow()
  const isHidden = useReader(pane, (state) => isSideHidden(state, rta.focus, isNarrow))
  const isCalled = useReader(pane, (state) => state.isSideCalled)
  // A panel that the layout hides can still be called out. Hidden and called together count as
  // open, so the button then offers to hide it.
  const isOpen = !isHidden || isCalled
  const focus = useRef<HTMLButtonElement>(null)

  function toggleFocus() {
    // Both pane steps come before the switch. Clearing isSideCalled keeps a panel called out in
    // one mode from staying open in the other, since being called is enough to count as open.
    pane.ownWay.take()
    pane.set({ isSideCalled: false })
    rta.setFocus(!rta.focus)
    // Waits a frame so that the new layout can be drawn first. The ref is read then and not at the
    // click, and preventScroll keeps the text where it is.
    requestAnimationFrame(() => focus.current?.focus({ preventScroll: true }))
  }
  return (
    <header className={styles.header}>
      <div className={styles.who}>
        {host.identity ?? <h2>{whoseInterview(material.interview)}</h2>}
        {rta.question && (
          <p title={rta.question} className={styles.question}>
            {rta.question}
          </p>
        )}
        {rta.question === '' && (
          <button type="button" className={buttons.quiet} onClick={rta.onQuestion}>
            Add your research question
          </button>
        )}
      </div>
      <div className={styles.tools}>
        {host.lens}
        <button
          type="button"
          className={buttons.quiet}
          aria-label="Find in transcript"
          title="Find in this interview (⌘F)"
          onClick={() => openFind(pane)}
        >
          Find
        </button>
        <button
          ref={focus}
          type="button"
          data-reader-focus=""
          className={buttons.quiet}
          aria-pressed={rta.focus}
          onClick={toggleFocus}
        >
          {rta.focus ? 'Exit focus' : 'Focus'}
        </button>
        <button
          type="button"
          className={buttons.quiet}
          aria-expanded={isOpen}
          aria-controls={SIDE_ID}
          onClick={() => (isOpen ? hideSide(pane) : showSide(pane))}
        >
          {isOpen ? 'Hide panel' : 'Show panel'}
        </button>
        <ReaderView {...props} />
      </div>
    </header>
  )
}

/** How marks, text and recording show. */
function ReaderView({ pane, host, material, rta, look, typography, ...props }: ReaderHeaderProps) {
  // The colour choice spreads these into a new object, so the other preferences survive the
  // change.
  const { marks } = look
  const change = props.changeMarks
  // Called up here because hooks must run in the same order at each render; its row is drawn last
  // in the menu. The second argument is false in focus mode.
  const headerRow = useHeaderFold(pane, !rta.focus)
  return (
    <ViewMenu label="View">
      <ChoiceRow
        label="Marks"
        keys={keysOf(MARKS)}
        value={marks.style}
        name={(style) => MARKS[style]}
        onChoose={(style) => change(changeMarkStyle(marks, style))}
      />
      <ChoiceRow
        label="Colour"
        keys={keysOf(COLOURS)}
        value={marks.colours}
        name={(colours) => COLOURS[colours]}
        disabled={marks.style === 'hidden'}
        onChoose={(colours) => change({ ...marks, colours })}
      />
      {host.mode === 'familiarise' && <EarlierChoice preferences={marks} onChange={change} />}
      <ReadingTypographyRows {...typography} />
      <MenuDivider />
      <ListenChoice preferences={marks} hasSound={Boolean(material.src)} onChange={change} />
      {headerRow}
    </ViewMenu>
  )
}
