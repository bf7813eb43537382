import type { FailureFacts } from '../../../bridge/messages'
import { type PlaybackPoint, quotePlayback } from '../../../shared/audio/quotePlayback'
import type { Annotation } from '../../../shared/coding/annotations'
import { emptiedPlace, isWholeTurnSpan, type Quotation } from '../../../shared/coding/statementSpan'
import { type PassageLink, partBelow, turnFinder } from '../../../shared/coding/turnFinder'
import { byId } from '../../../shared/plain/byId'
import { clipWords } from '../../../shared/plain/clipWords'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import { isStandInName } from '../../../shared/speakers/isStandInName'
import type { Said } from '../../../shared/speakers/whoSays'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { interviewCheck } from '../../export/interviewCheck'
import { withShownTitles } from '../../export/interviewLabel'
import { saidByInExport } from '../../export/nameCheck'
import { getProjectDetail } from '../../store/projectDetail'
import { loadTranscript } from '../../store/transcriptDocuments'

/** An extract with its place as the interview stands now, and who says it there. */
export interface ResolvedQuotation
  extends Omit<Annotation, 'participant_pseudonym' | 'transcript_title'>,
    Said {
  segment_id: string
  quote_start: number
  quote_end: number
  /** Whoever says it asks the questions there. */
  isAsked: boolean
  /** It is all that is said there. */
  isWholeTurn: boolean
}

export interface QuotationInTurn extends ResolvedQuotation {
  /** All that is said there. */
  turn_text: string
}

export interface Source {
  document: TranscriptDocument
  findTurn: (passage: PassageLink) => TranscriptSegment | undefined
}

export type SourceReader = (transcriptId: string) => Source

/** Reads each interview once for as long as it is kept: make one for a request, not for an extract. */
export function sourceReader(projectId: string): SourceReader {
  const sources = new Map<string, Source>()
  return (transcriptId) => {
    const source = sources.get(transcriptId) ?? sourceOf(loadTranscript(projectId, transcriptId))
    sources.set(transcriptId, source)
    return source
  }
}

export const sourceOf = (document: TranscriptDocument): Source => ({
  document,
  findTurn: turnFinder(document.segments),
})

/**
 * For extracts that come interview by interview: keeps only the latest one. A hundred of them at a
 * time take up so much memory that looking after it costs as much as reading them.
 */
export function latestSourceReader(projectId: string): SourceReader {
  let latest = ''
  let readSource = sourceReader(projectId)
  return (transcriptId) => {
    if (transcriptId !== latest) readSource = sourceReader(projectId)
    latest = transcriptId
    return readSource(transcriptId)
  }
}

export function byInterview(extracts: readonly Annotation[]): Annotation[] {
  const interviews = new Set(extracts.map(({ transcript_id }) => transcript_id))
  return [...interviews].flatMap((id) =>
    extracts.filter(({ transcript_id }) => transcript_id === id),
  )
}

/** Names the extract that has to be reviewed, so that a click can lead there. */
class QuotationRefusal extends Error implements FailureFacts {
  readonly extractId: string

  constructor(sentence: string, { id, quote }: Annotation) {
    super(`${sentence} The quotation: “${clipWords(quote, 80)}”`)
    this.extractId = id
  }
}

/**
 * Finds extracts again in their interviews, or refuses with what to review first. What is refused names the
 * interview as the researcher knows it, also where an export may not.
 */
export function sourceEvidenceReader(
  projectId: string,
  readSource: SourceReader = sourceReader(projectId),
  pseudonymised = false,
): (annotation: Annotation) => QuotationInTurn {
  const study = getProjectDetail(projectId)
  const interviews = byId(study.transcripts)
  const shown = byId(withShownTitles(study, pseudonymised).transcripts)
  const saidBy = saidByInExport(projectId, pseudonymised)
  const check = interviewCheck(projectId, pseudonymised)
  return (annotation) => {
    const interview = interviews.get(annotation.transcript_id)
    if (!interview) {
      throw new Error(
        'A findings quotation belongs to a missing interview. Restore the source or remove that quotation from the findings.',
      )
    }
    const title = interviewTitle(interview.title)
    const source = readable(title, () => readSource(interview.id))
    check(interview.id, source.document)
    const align = interview.audio_file_id ? alignSegment : withoutTimes
    const { turn, heard, span } = findQuotation(source, annotation, title, align)
    const said = saidBy(turn, shown.get(interview.id))
    return {
      ...annotation,
      ...said,
      segment_id: turn.id,
      line_number: turn.line_number,
      quote_start: span.start,
      quote_end: span.end,
      timestamp: interview.audio_file_id ? formatTimestamp(heard) : '',
      isAsked: interview.askers.includes(turn.speaker.trim()),
      isWholeTurn: isWholeTurnSpan(span, turn.text),
      speaker: isStandInName(turn.speaker) ? turn.speaker : said.who,
      turn_text: turn.text,
    }
  }
}

function readable(title: string, read: () => Source): Source {
  try {
    return read()
  } catch {
    throw new Error(
      `The source interview “${title}” could not be read. Review it before exporting.`,
    )
  }
}

function findQuotation(
  source: Source,
  annotation: Annotation,
  title: string,
  align: typeof alignSegment,
) {
  const found = findPassage(source, annotation, align)
  if (!found) {
    throw new QuotationRefusal(
      `A source passage in “${title}” is missing. Review its quotation before exporting.`,
      annotation,
    )
  }
  const { span, timing, ...place } = found
  if (span) return { ...place, span }
  const problem =
    timing === 'ambiguous'
      ? 'matches more than one passage position'
      : 'no longer matches the source'
  throw new QuotationRefusal(
    `A saved quotation in “${title}” ${problem}. Open its source context to review the link before exporting.`,
    annotation,
  )
}

/** In place of `alignSegment`, where nobody asks when words are heard. */
export const withoutTimes: typeof alignSegment = () => []

/**
 * The turn that an extract belongs to, and where its words stand and are heard in it, if they do. The same words may be
 * somebody else's further on.
 */
export function findPassage(
  { document: { segments }, findTurn }: Source,
  link: PassageLink & Quotation,
  align = alignSegment,
): ({ turn: TranscriptSegment } & PlaybackPoint) | undefined {
  const { quote } = link
  const attempt = (turn: TranscriptSegment, quotation: Quotation) => ({
    turn,
    ...quotePlayback(turn, quotation, align(turn)),
  })
  // Without its words, an extract leads to the turn that it names and to no other.
  const named = findTurn({ ...link, quote: '' })
  const found = named && attempt(named, link)
  if (found?.span || !quote || emptiedPlace(link)) return found
  const others = named && named.id === link.segment_id ? partBelow(segments, named) : segments
  const [holder, another] = others.filter(({ text }) => text.includes(quote))
  return holder && !another ? attempt(holder, { quote }) : found
}
