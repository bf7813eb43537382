import type { Annotation } from '../../../shared/coding/annotations'
import { MARKS } from '../../../shared/coding/passageMarks'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { Icon } from '../../frame/controls/Icon'
import { playTurn } from '../table/playTurn'
import type { TurnRowProps } from '../table/TurnGroups'
import type { PageLook } from './PageLook'
import styles from './PageTurn.module.css'
import { openWholeMenu } from './wordsMenus'

interface TurnToolsProps extends Omit<TurnRowProps<PageLook>, 'extracts'> {
  turn: TranscriptSegment
  extracts: readonly Annotation[]
  /** The interviewer speaks. */
  isAsked: boolean
  isHere: boolean
}

type Mark = keyof typeof MARKS

/** When a turn was said, what was marked in it, and what can be written about all of it. */
export function TurnTools(props: TurnToolsProps) {
  const { desk, turn, extracts, look, isHeard, isPlaying, isAsked, isHere } = props
  const tabIndex = isHere ? 0 : -1
  const stamp = formatTimestamp(turn.start)
  const flags = extracts.flatMap((extract) =>
    (Object.keys(MARKS) as Mark[]).filter((flag) => MARKS[flag] && extract.flags[flag]),
  )
  // While earlier work rests, one warning doesn't.
  const marks = [...new Set(flags)].filter((flag) => !look.isFresh || flag === 'identifying_risk')
  const isSaved = !look.isFresh && extracts.some(({ in_quote_bank }) => in_quote_bank)
  return (
    <div className={styles.tools}>
      {look.src ? (
        <button
          type="button"
          tabIndex={tabIndex}
          aria-label={`${isPlaying ? 'Pause' : 'Play'} turn ${turn.line_number} from ${stamp}`}
          title={isPlaying ? 'Pause' : 'Play from here'}
          className={styles.stamp}
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => playTurn(desk, turn, { isHeard, isPlaying })}
        >
          <Icon name={isPlaying ? 'pause' : 'play'} size={11} />
          {stamp}
        </button>
      ) : (
        <span className={styles.stamp}>{stamp}</span>
      )}
      {isSaved && (
        <span role="img" aria-label="Saved as a quotation" title="Saved as a quotation">
          ❝
        </span>
      )}
      {marks.map((flag) => (
        <span key={flag} data-danger={flag === 'identifying_risk' || undefined}>
          {MARKS[flag]}
        </span>
      ))}
      <button
        type="button"
        tabIndex={tabIndex}
        aria-haspopup="menu"
        className={styles.whole}
        onClick={({ currentTarget }) =>
          openWholeMenu(look.page, turn.id, currentTarget.getBoundingClientRect())
        }
      >
        Whole {isAsked ? 'question' : 'answer'} <Icon name="chevronDown" size={14} />
      </button>
    </div>
  )
}
