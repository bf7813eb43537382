import { memo, useCallback, useMemo, useRef } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { NOTE_KIND_LABELS } from '../../../shared/coding/noteKinds'
import { turnChips } from '../../../shared/ipa/turnChips'
import { statementSpans, statementsOn } from '../../../shared/ipa/turnExtracts'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import { Icon } from '../../frame/controls/Icon'
import { SpokenInk } from '../../transcript/SpokenInk'
import { annotateTurn } from '../annotate'
import type { Interview } from '../Interview'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { turnAnchor } from '../showTurn'
import { type OpenInterview, useTurn } from '../useInterview'
import { playTurn, type TurnSound } from './playTurn'
import styles from './ReadingList.module.css'
import type { TableLook } from './TableLook'
import { TurnGroups } from './TurnGroups'
import { TurnWords } from './TurnWords'

interface ReadingListProps {
  desk: StudioDesk
  open: OpenInterview
  look: TableLook
  heard: { id?: string; playing: boolean }
}

const TINTS = 4

/** An interview to be read, with a word for all that stands on each turn. */
export function ReadingList({ desk, open, look, heard }: ReadingListProps) {
  const { interview, words, extracts } = open
  const speakers = useMemo(
    () => [...new Set(words.segments.flatMap(({ speaker }) => speaker || []))],
    [words],
  )
  const row = useCallback(
    (turnId: string, sound: TurnSound) => (
      <ReadingTurn
        key={turnId}
        desk={desk}
        interview={interview}
        turnId={turnId}
        extracts={extracts[turnId]}
        look={look}
        speakers={speakers}
        {...sound}
      />
    ),
    [desk, interview, extracts, look, speakers],
  )
  return (
    <section aria-label="Interview reading view" className={styles.list}>
      <TurnGroups desk={desk} open={open} as="div" heard={heard} row={row} />
    </section>
  )
}

interface ReadingTurnProps extends TurnSound {
  desk: StudioDesk
  interview: Interview
  turnId: string
  extracts: readonly Annotation[] | undefined
  look: TableLook
  /** In the order in which they first speak. */
  speakers: readonly string[]
}

const NONE: readonly never[] = []

const ReadingTurn = memo(function ReadingTurn(props: ReadingTurnProps) {
  const { desk, interview, turnId, extracts = NONE, look, speakers, isHeard, isPlaying } = props
  const turn = useTurn(interview, turnId)
  const statements = useMemo(() => (look.showIpa ? statementsOn(extracts) : NONE), [extracts, look])
  const isSelected = useDesk(desk, (state) => state.turnId === turnId)
  const words = useRef<HTMLParagraphElement>(null)
  if (!turn) return null
  const time = formatTimestamp(turn.start)
  const tint = Math.max(0, speakers.indexOf(turn.speaker)) % TINTS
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
        <span data-tint={tint}>{turn.speaker || 'Speaker'}</span>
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
        <div onDoubleClick={({ clientX: x, clientY: y }) => annotateTurn(desk, turn, { x, y })}>
          <TurnWords
            ref={words}
            desk={desk}
            turn={turn}
            statements={statements}
            notes={NONE}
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
  D: NOTE_KIND_LABELS.exploratory,
  L: NOTE_KIND_LABELS.linguistic,
  C: NOTE_KIND_LABELS.conceptual,
  ES: 'Statement',
  PET: 'Personal theme',
  GET: 'Group theme',
}

const FIELDS = {
  D: 'exploratory_notes',
  L: 'linguistic_notes',
  C: 'conceptual_notes',
} as const

interface ChipsProps extends Pick<ReadingTurnProps, 'desk' | 'look'> {
  turn: Parameters<typeof turnChips>[0]
  extracts: readonly Annotation[]
}

function Chips({ desk, look, turn, extracts }: ChipsProps) {
  const chips = turnChips(turn, extracts, look)
  if (chips.length === 0) return null

  function open(label: string) {
    const field = FIELDS[label as keyof typeof FIELDS]
    const enlarged = field && { turnId: turn.id, field, label: LONG_NAMES[label] ?? '' }
    desk.set({ turnId: turn.id, ...(enlarged && { enlarged }) })
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
    <div role="group" aria-label={`Analysis for turn ${turn.line_number}`} className={styles.chips}>
      {chips.map(({ label, preview, isDanger }) => (
        <button
          key={label}
          type="button"
          title={preview}
          data-danger={isDanger || undefined}
          className={styles.chip}
          onClick={(event) => {
            event.stopPropagation()
            open(label)
          }}
        >
          {LONG_NAMES[label] ?? label}
        </button>
      ))}
    </div>
  )
}
