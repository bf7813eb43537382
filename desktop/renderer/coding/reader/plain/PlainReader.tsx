/*
 * Lays out one interview for coding: a header of tools, the turns with their audio, and a column
 * beside them. The pane, host and material go down unchanged to the parts, which do not call each
 * other but meet in the pane's state: words chosen in the text are read from there by the side. An
 * error kept in that state is shown above the turns. A change of lens clears part of the state,
 * and escape gives up what was chosen.
 */
import { useEffect } from 'react'
import { Link } from 'react-router'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import { ViewMenu } from '../../../studio/ViewMenu'
import { editorAddress } from '../../../transcript/editorAddress'
import { ReadingTypographyRows } from '../../../transcript/ReadingTypographyRows'
import { readingStyle } from '../../../transcript/readingTypography'
import { useReadingTypography } from '../../../transcript/useReadingTypography'
import { leavePicked, letGo } from '../codingActions'
import { ReaderAudio } from '../ReaderAudio'
import type { Lens } from '../ReaderHost'
import type { ReaderPane } from '../ReaderPane'
import type { ReaderProps } from '../ReaderProps'
import { useHeaderFold } from '../useHeaderFold'
import { useReader } from '../useReader'
import { useReaderKeys } from '../useReaderKeys'
import { FindField } from './FindField'
import styles from './PlainReader.module.css'
import { PlainSide } from './PlainSide'
import { PlainTurns } from './PlainTurns'

/** The reader of framework, grounded theory, narrative and content analysis: text and codes side by side. */
export function PlainReader({ pane, host, material }: ReaderProps) {
  const typography = useReadingTypography()
  const error = useReader(pane, (state) => state.error)
  const headerRow = useHeaderFold(pane)
  useFreshLens(pane, host.mode)
  useReaderKeys({
    // The chosen words first, then the passage that was opened. The same press empties the search.
    escape() {
      // The state is read at the moment of the press, so the reader need not follow the choice and
      // draw anew with it. With words chosen, the opened passage is left as it is until a second
      // press.
      if (pane.get().chosen) letGo(pane)
      else leavePicked(pane)
      return false
    },
  })
  return (
    <div
      data-fills=""
      className={styles.reader}
      style={readingStyle(typography.size, typography.font)}
    >
      <header data-gives-way="" className={styles.head}>
        {host.lens}
        {host.identity}
        <span className={styles.tools}>
          <FindField pane={pane} host={host} material={material} />
          <Link to={editorAddress(host.project.id, host.caseId, 'read')} className={buttons.quiet}>
            Edit transcript
          </Link>
          <ViewMenu label="View">
            <ReadingTypographyRows {...typography} />
            {headerRow}
          </ViewMenu>
        </span>
      </header>
      <section aria-label="Interview source" className={styles.source}>
        <Failure error={error} />
        <PlainTurns pane={pane} host={host} material={material} />
        <ReaderAudio pane={pane} host={host} material={material} />
      </section>
      <PlainSide pane={pane} host={host} material={material} />
    </div>
  )
}

/** What was chosen with one lens means nothing with the other. */
function useFreshLens(pane: ReaderPane, lens: Lens | undefined): void {
  // Runs after the first drawing too, so a pane that comes with chosen words or a filter loses
  // them as the reader opens.
  useEffect(() => {
    pane.set({ chosen: undefined, isMarkingVoice: false, filter: '' })
    // The familiarise lens shows the journal whatever this flag says. Going from there to another
    // lens sets it to false, so that the codes come back beside the text.
    if (lens !== 'familiarise') pane.set({ isJournalOpen: false })
  }, [pane, lens])
}
