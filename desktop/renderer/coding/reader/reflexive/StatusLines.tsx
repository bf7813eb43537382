/*
 * Tells the reader why something is missing from view, in up to four lines: quiet listening,
 * resting codes, hidden marks and a code filter. The first three are undone by handing changed
 * mark preferences to changeMarks, the filter by writing to the pane. A line vanishes once the
 * state behind it has changed.
 */
import { earlierCodesRest } from '../../../../shared/coding/freshCodes'
import type { MarkPreferences } from '../../../../shared/coding/markPreferences'
import { withListenMode } from '../../../studio/listenModes'
import { recordIn } from '../../../study/recordIn'
import { useReader } from '../useReader'
import type { RtaProps } from './RtaProps'
import styles from './StatusLines.module.css'

interface StatusLinesProps extends RtaProps {
  /** What was coded when this reading began. */
  entry: ReadonlySet<string> | undefined
  isPlaying: boolean
  changeMarks: (marks: MarkPreferences) => void
}

/** Says what the text doesn't show, each with the way to show it again. */
export function StatusLines(props: StatusLinesProps) {
  const { pane, material, look, entry, isPlaying, changeMarks } = props
  const { marks, isFresh } = look
  const filter = useReader(pane, (state) => state.filter)
  const isHidden = marks.style === 'hidden'
  // Resting is reported only while marks are visible, since with hidden marks the line about those
  // already explains the gap. Where isFresh is missing, no codes are held back and
  // earlierCodesRest isn't asked.
  const isResting = isFresh && !isHidden && earlierCodesRest(material.coded, entry)
  // Builds a line from its words, its button and the step that undoes it. The space or dot at the
  // end of the words parts them from the button.
  const line = (said: string, button: string, show: () => void) => (
    <p role="status">
      {said}
      <button
        type="button"
        onClick={() => {
          show()
          // The line goes, and its button with it.
          pane.area?.focus({ preventScroll: true })
        }}
      >
        {button}
      </button>
    </p>
  )
  return (
    <div className={styles.lines}>
      {marks.quietListening &&
        isPlaying &&
        line('Listening quietly · ', 'Show everything', () =>
          changeMarks(withListenMode(marks, 'follow')),
        )}
      {isResting &&
        line('Earlier codes resting · ', 'Show', () =>
          changeMarks({ ...marks, quietReading: false }),
        )}
      {isHidden &&
        line('Code marks hidden · ', 'Show', () =>
          changeMarks({ ...marks, style: marks.lastVisible }),
        )}
      {filter &&
        line(
          `Showing: ${recordIn(material.codes, filter)?.name ?? 'Unavailable code'} `,
          'Show all codes',
          () => pane.set({ filter: '' }),
        )}
    </div>
  )
}
