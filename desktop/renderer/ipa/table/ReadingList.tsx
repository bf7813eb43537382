import { memo, useMemo, useRef } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KIND_LABELS } from '../../../shared/coding/noteKinds'
import { placedNotes } from '../../../shared/ipa/pageNotes'
import { turnChips } from '../../../shared/ipa/turnChips'
import { statementSpans, statementsOn } from '../../../shared/ipa/turnExtracts'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { SpokenInk } from '../../transcript/SpokenInk'
import { annotateTurn } from '../annotate'
import { useDesk } from '../StudioDesk'
import { turnAnchor } from '../showTurn'
import { useTurn } from '../useInterview'
import { playTurn } from './playTurn'
import styles from './ReadingList.module.css'
import { TurnGroups, type TurnRowProps, type TurnViewProps } from './TurnGroups'
import { TurnWords } from './TurnWords'

const TINTS = 4

/** An interview to be read, with a word for all that stands on each turn. */
export const ReadingList = (props: TurnViewProps) => (
  <section aria-label="Interview reading view" className={styles.list}>
    <TurnGroups {...props} as="div" Row={ReadingTurn} />
  </section>
)

const NONE: readonly never[] = []

const ReadingTurn = memo(function ReadingTurn(props: TurnRowProps) {
  const { desk, interview, turnId, look, isHeard, isPlaying } = props
  const turn = useTurn(interview, turnId)
  const extracts = interview.withNotes(props.extracts ?? NONE)
  const statements = useMemo(() => (look.showIpa ? statementsOn(extracts) : NONE), [extracts, look])
  const isSelected = useDesk(desk, (state) => state.turnId === turnId)
  const words = useRef<HTMLParagraphElement>(null)
  if (!turn) return null
  const time = formatTimestamp(turn.start)
  const tint = Math.max(0, look.speakers.indexOf(turn.speaker)) % TINTS
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents lint/a11y/noStaticElementInteractions: chosen to be marked by the keys of the view.
    <div
      id={turnAnchor(interview.id, turn.line_number)}
      className={styles.turn}
      aria-current={isSelected || undefined}
      data-playing={isPlaying || undefined}
      onClick={() => desk.set({ turnId })}
    >
      <div className={styles.who}>
        <span title={turn.speaker} data-tint={tint} className={text.twoLines}>
          {turn.speaker || 'Speaker'}
        </span>
        {look.src ? (
          <button
            type="button"
            aria-label={`${isPlaying ? 'Pause' : 'Play'} turn ${turn.line_number}`}
            title={isPlaying ? 'Pause' : isHeard ? 'Resume audio' : `Listen from ${time}`}
            className={styles.play}
            onClick={(event) => {
              event.stopPropagation()
              playTurn(desk, turn, { isHeard, isPlaying })
            }}
          >
            <Icon name={isPlaying ? 'pause' : 'play'} size={11} /> {time}
          </button>
        ) : (
          time
        )}
        {isPlaying && <span>Playing</span>}
      </div>
      <div>
        {/* biome-ignore lint/a11y/noStaticElementInteractions: its keys are those of the chosen turn. */}
        <div
          onDoubleClick={({ clientX: x, clientY: y }) => {
            // The browser has selected one word.
            getSelection()?.removeAllRanges()
            annotateTurn(desk, turn, { x, y })
          }}
        >
          <TurnWords
            ref={words}
            desk={desk}
            turn={turn}
            statements={statements}
            notes={look.showIpa ? placedNotes(turn, extracts) : NONE}
            title="Highlight to annotate a passage; double-click to annotate the whole turn"
          />
        </div>
        {isHeard && look.src && (
          <SpokenInk
            words={words}
            src={look.src}
            aligned={alignSegment(turn)}
            spans={statementSpans(statements, turn.text)}
            onLive={(id = '') => desk.set({ liveStatement: id })}
          />
        )}
        <Chips {...props} turn={turn} extracts={extracts} />
      </div>
    </div>
  )
})

/** By the short names of the chips. */
const LONG_NAMES: Partial<Record<string, string>> = {
  ES: 'Statement',
  PET: 'Personal theme',
  GET: 'Group theme',
}

interface ChipsProps extends Pick<TurnRowProps, 'desk' | 'look'> {
  turn: Parameters<typeof turnChips>[0]
  extracts: readonly Annotation[]
}

function Chips({ desk, look, turn, extracts }: ChipsProps) {
  const chips = turnChips(turn, extracts, look)
  if (chips.length === 0) return null
  function open(kind: (typeof chips)[number]['kind']) {
    const enlarged = kind && {
      turnId: turn.id,
      field: NOTE_FIELDS[kind],
      label: NOTE_KIND_LABELS[kind],
    }
    desk.set({ turnId: turn.id, ...(enlarged && { enlarged }) })
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
    <div role="group" aria-label={`Analysis for turn ${turn.line_number}`} className={styles.chips}>
      {chips.map(({ label, preview, isDanger, kind }) => (
        <button
          key={look.showIpa ? label : preview}
          type="button"
          title={preview}
          data-danger={isDanger || undefined}
          className={styles.chip}
          onClick={(event) => {
            event.stopPropagation()
            open(kind)
          }}
        >
          {/* A code can be called like any of the short names. */}
          {kind ? NOTE_KIND_LABELS[kind] : (look.showIpa && LONG_NAMES[label]) || label}
        </button>
      ))}
    </div>
  )
}
