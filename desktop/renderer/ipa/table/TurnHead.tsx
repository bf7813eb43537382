import type { CSSProperties } from 'react'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { Icon } from '../../frame/controls/Icon'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { openMenuUnder } from '../openMenu'
import type { StudioDesk } from '../StudioDesk'
import { takeOutOfBank } from '../themeLinks'
import { playTurn, type TurnSound } from './playTurn'
import type { TableLook } from './TableLook'
import styles from './TurnHead.module.css'
import { wordsBeside } from './useReadPlace'

interface TurnHeadProps {
  desk: StudioDesk
  turn: TranscriptSegment
  look: TableLook
  sound: TurnSound
  /** The first saved quotation on the turn; empty for none. */
  savedId: string
}

/** Who speaks, when, and the way to hear it. */
export function TurnHead({ desk, turn, look, sound, savedId }: TurnHeadProps) {
  const { speaker, line_number } = turn
  const time = formatTimestamp(turn.start)
  const isAsked = look.askers.includes(speaker.trim())
  const steady = useSteadyFocus<HTMLDivElement>(wordsBeside)
  return (
    <div {...steady} className={styles.head}>
      {look.src && (
        <button
          type="button"
          title={sound.isPlaying ? 'Pause' : sound.isHeard ? 'Resume audio' : `Play from ${time}`}
          aria-label={`${sound.isPlaying ? 'Pause' : 'Play'} turn ${line_number} from ${time}`}
          className={styles.play}
          data-playing={sound.isPlaying || undefined}
          // Whoever writes or has chosen words goes on from there.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => playTurn(desk, turn, sound)}
        />
      )}
      {speaker && (
        <span
          title={speaker}
          className={styles.speaker}
          data-voice={isAsked ? 'interviewer' : 'participant'}
          style={isAsked ? undefined : ({ '--speaker-ink': look.participantInk } as CSSProperties)}
        >
          {speaker}
        </span>
      )}
      <span title={`Turn ${line_number}`} className={styles.time}>
        {time}
      </span>
      {savedId && (
        <button
          type="button"
          title="Saved quotation: click to open it or take it out"
          aria-label={`Turn ${line_number} is a saved quotation; open or remove`}
          className={styles.saved}
          onClick={({ currentTarget }) =>
            openMenuUnder(
              desk,
              currentTarget,
              `Saved quotation · turn ${line_number} · ${time}`,
              [
                {
                  id: 'open',
                  label: 'Open in saved quotations',
                  select: () => desk.select({ kind: 'quote', id: savedId }),
                },
                {
                  id: 'remove',
                  label: 'Remove from saved quotations',
                  select: () => void (desk.open && takeOutOfBank(desk, desk.open, turn)),
                },
              ],
              { hasHeading: true },
            )
          }
        >
          <Icon name="quote" size={13} />
        </button>
      )}
    </div>
  )
}
