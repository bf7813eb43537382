/*
 * Shows a statement's quotation with an optional heading and, if the interview has a recording, a
 * play button. The statement's node id also serves as the id of its clip: the button passes it to
 * the shared voices, and comparing it with theirs decides whether the plain quotation is replaced
 * by one that follows the audio. The plain quotation remains the fallback and leads to the source.
 */
import type { CSSProperties, ReactNode } from 'react'
import { quotePlayback } from '../../../shared/audio/quotePlayback'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { statementMarker } from '../../audio/audioMarks'
import { hasPassageTiming } from '../../audio/hasPassageTiming'
import { useAudioSnapshot } from '../../audio/useSharedAudio'
import { SourceQuote } from '../../coding/SourceQuote'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { interviewLanguage } from '../../study/languageOf'
import { recordIn } from '../../study/recordIn'
import { LiveText } from '../../transcript/LiveText'
import type { MapCase } from './MapContent'
import styles from './MapPanel.module.css'
import type { PanelParts } from './PanelParts'

interface MapVoiceProps extends PanelParts {
  of: MapCase
  statement: CaseStatement
  heading?: ReactNode
  /**
   * Turns the heading into a button; without a heading it has no effect.
   */
  onHeading?: () => void
}

/** The words behind a statement, to be heard and read in their place. */
export function MapVoice(props: MapVoiceProps) {
  const { map, voices, showSource, of, statement, heading, onHeading } = props
  const { text, quote, line, color } = statement
  // Must be built by the map's own naming, since ThemeCanvas looks for the same clip id among the
  // nodes and stops the clip when it finds it neither there nor in the panel.
  const id = map.ids.statement(of.id, statement.key)
  const source = (
    <SourceQuote
      quote={quote}
      lang={interviewLanguage(map.desk.project.id, of.id)}
      detail={`${of.participant} · turn ${line}`}
      className={styles.quote}
      onClick={() => showSource(of, statement)}
    />
  )
  return (
    <div className={styles.voice}>
      {of.audioId && <PlayButton {...props} id={id} />}
      <div>
        {heading && (
          <p
            className={styles.heading}
            style={{ '--marker': statementMarker(color) } as CSSProperties}
          >
            {onHeading ? (
              <button type="button" aria-label={text} className={styles.open} onClick={onHeading}>
                {heading}
              </button>
            ) : (
              heading
            )}
          </p>
        )}
        {voices.clipId === id && voices.turn ? (
          <SpokenQuote turn={voices.turn} statement={statement} isPlaying={voices.playingId === id}>
            {source}
          </SpokenQuote>
        ) : (
          source
        )}
      </div>
    </div>
  )
}

function PlayButton({ voices, of, statement, id }: MapVoiceProps & { id: string }) {
  // Without the interview's words there is no turn to find, and the button stays disabled until
  // they are there.
  const turn = recordIn(of.words?.segments, statement.segment_id)
  const canPlay = turn !== undefined && hasPassageTiming(turn)
  // Differs from clipId, which the quotation goes by: a clip can be the current one without
  // playing, and its words then stay in the spoken form.
  const isPlaying = voices.playingId === id
  const hint = isPlaying ? 'Pause' : 'Hear it here'
  return (
    <button
      type="button"
      aria-label={`${isPlaying ? 'Pause' : 'Play'} “${statement.text}”`}
      aria-pressed={isPlaying}
      title={canPlay ? hint : 'This passage has no audio timing'}
      disabled={!canPlay}
      className={buttons.icon}
      onClick={() => voices.toggle(id, of, statement)}
    >
      <Icon name={isPlaying ? 'pause' : 'play'} size={14} />
    </button>
  )
}

interface SpokenQuoteProps {
  turn: TranscriptSegment
  statement: CaseStatement
  isPlaying: boolean
  /** What stands there when the words can't be found. */
  children: ReactNode
}

/** A quotation whose words come into ink as they are spoken. */
function SpokenQuote({ turn, statement, isPlaying, children }: SpokenQuoteProps) {
  // Read here rather than in MapVoice, so that the moving time redraws just the quotation that is
  // being heard.
  const { time, rate } = useAudioSnapshot()
  // One alignment serves both the search for the span and the live text, so their positions refer
  // to the same words.
  const aligned = alignSegment(turn)
  const { span } = quotePlayback(turn, statement, aligned)
  if (!span) return children
  // LiveText gets the whole turn, because the alignment counts from its start, but only the
  // quotation is drawn. With a span from 10 to 14, four characters are shown and 10 is passed
  // along as their offset, so that they light up at their own time and not at that of the turn's
  // first words.
  return (
    <p className={styles.spoken}>
      “
      <LiveText
        text={turn.text}
        aligned={aligned}
        playhead={time}
        playing={isPlaying}
        rate={rate}
        render={(decorate) => decorate(turn.text.slice(span.start, span.end), span.start)}
      />
      ”
    </p>
  )
}
