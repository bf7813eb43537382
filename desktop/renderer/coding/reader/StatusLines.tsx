/*
 * Short lines that tell the reader which marks are held back, each with a button that brings them
 * back. They are drawn from the mark preferences and the pane's filter and keep no state of their
 * own. Three of the buttons change the preferences through `changeMarks`; the one for the filter
 * writes to the pane. Several lines can stand at once.
 */
import type { ReactNode } from 'react'
import { earlierCodesRest } from '../../../shared/coding/freshCodes'
import type { MarkPreferences } from '../../../shared/coding/markPreferences'
import { withListenMode } from '../../studio/listenModes'
import { recordIn } from '../../study/recordIn'
import type { RtaProps } from './RtaProps'
import styles from './StatusLines.module.css'
import { useReader } from './useReader'

interface StatusProps extends RtaProps {
  changeMarks: (marks: MarkPreferences) => void
}

interface LineProps {
  button: string
  onPress: () => void
  children: ReactNode
}

/** Says what is not shown, and shows it again. */
const Line = ({ button, onPress, children }: LineProps) => (
  <p role="status" className={styles.line}>
    {children}
    <button type="button" onClick={onPress}>
      {button}
    </button>
  </p>
)

interface ListeningStatusProps extends StatusProps {
  entry: ReadonlySet<string> | undefined
  isPlaying: boolean
}

export function ListeningStatus(props: ListeningStatusProps) {
  const { material, look, entry, isPlaying, changeMarks } = props
  const { marks, isFresh } = look
  // `isFresh` is there only while earlier codes rest. With marks hidden altogether this line stays
  // away, as `MarksStatus` then says so.
  const isResting = isFresh && marks.style !== 'hidden' && earlierCodesRest(material.coded, entry)
  return (
    <>
      {marks.quietListening && isPlaying && (
        <Line button="Show everything" onPress={() => changeMarks(withListenMode(marks, 'follow'))}>
          Listening quietly ·{' '}
        </Line>
      )}
      {isResting && (
        <Line button="Show" onPress={() => changeMarks({ ...marks, quietReading: false })}>
          Earlier codes resting ·{' '}
        </Line>
      )}
    </>
  )
}

export function MarksStatus({ pane, material, look, changeMarks }: StatusProps) {
  // Showing hidden marks returns to `lastVisible`, the style kept in the preferences, and not to a
  // fixed one.
  const { marks } = look
  // The id of a code, empty when there is no filter. If the code is not among the material's codes
  // the line still appears, so the filter can be cleared.
  const filter = useReader(pane, (state) => state.filter)
  return (
    <>
      {marks.style === 'hidden' && (
        <Line button="Show" onPress={() => changeMarks({ ...marks, style: marks.lastVisible })}>
          Code marks hidden ·{' '}
        </Line>
      )}
      {filter && (
        <Line button="Show all codes" onPress={() => pane.set({ filter: '' })}>
          Showing: {recordIn(material.codes, filter)?.name ?? 'Unavailable code'}{' '}
        </Line>
      )}
    </>
  )
}
