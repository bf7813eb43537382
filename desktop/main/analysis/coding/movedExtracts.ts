import { type Annotation, PLAIN_EXTRACT } from '../../../shared/coding/annotations'
import { wholeWordsIn } from '../../../shared/coding/followWords'
import { savedSpan } from '../../../shared/coding/statementSpan'
import { byId } from '../../../shared/plain/byId'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { newAnnotation } from './annotations'
import { linkFollower, type SourceLink } from './linkFollower'

type Extract = Readonly<Annotation>

/**
 * Is told of an extract that gets other words or another turn, with what its turn said, what becomes of the extract and
 * the ids of the turns that its words stand in now.
 */
type OnChange = (
  extract: Extract,
  text: string,
  now: readonly Extract[],
  turnIds: readonly string[],
) => void

/**
 * A study's extracts as they are once an interview is changed; none when all of them can stay as they are.
 * "Yes." is said a hundred times: however turns are split and joined, each stays with whoever said it. An
 * extract takes over what is corrected in it, and stays with its turn when its words are gone. One that a split cuts
 * goes on as two. All keep to their turn's line and speaker.
 */
export function movedExtracts(
  extracts: readonly Extract[],
  transcriptId: string,
  readBefore: () => TranscriptDocument | null,
  after: TranscriptDocument,
  onChange: OnChange = () => undefined,
): readonly Extract[] | undefined {
  const turns = byId(after.segments)
  const isAstray = (extract: Extract) => {
    const turn = turns.get(extract.segment_id ?? '')
    return extract.transcript_id === transcriptId && !(turn && isSurelyIn(turn, extract))
  }
  const astray = new Set(extracts.filter(isAstray))
  // Most saves leave every extract where it is, and do without reading the interview.
  const before = astray.size > 0 && readBefore()
  const steps = before ? stepsTo(before, after) : []
  const known = byId(before ? before.segments : [])
  // Saved a moment ago, from what is only now being stored.
  const isNew = ({ segment_id = '' }: Extract) => turns.has(segment_id) && !known.has(segment_id)
  const moved = extracts.flatMap((extract) => {
    if (extract.transcript_id !== transcriptId) return [extract]
    const followed = astray.has(extract) && !isNew(extract) ? steps : []
    const placed = followed.reduce(
      (parts, step) => parts.flatMap((part) => moveBy(step, part, onChange)),
      [extract],
    )
    return placed.map((one) => asInTurn(one, turns.get(one.segment_id ?? '')))
  })
  return moved.every((extract, index) => extract === extracts[index]) ? undefined : moved
}

interface Step {
  before: TranscriptDocument
  turns: ReadonlyMap<string, TranscriptSegment>
  follow: ReturnType<typeof linkFollower>
}

/** What was corrected comes first, so that taking back a split that was stored with it makes extracts whole again. */
function stepsTo(before: TranscriptDocument, after: TranscriptDocument): Step[] {
  const known = byId(before.segments)
  const segments: TranscriptSegment[] = []
  for (const turn of after.segments) {
    const above = segments.at(-1)
    if (!above || known.has(turn.id)) segments.push(turn)
    else segments.splice(-1, 1, { ...above, text: `${above.text} ${turn.text}` })
  }
  const unsplit = { ...after, segments }
  const step = (was: TranscriptDocument, is: TranscriptDocument): Step => ({
    before: was,
    turns: byId(is.segments),
    follow: linkFollower(was, is),
  })
  return segments.length === after.segments.length
    ? [step(before, after)]
    : [step(before, unsplit), step(unsplit, after)]
}

function moveBy({ before, turns, follow }: Step, extract: Extract, onChange: OnChange): Extract[] {
  const links = follow(extract)
  const placed =
    links.length > 1
      ? partsOf(extract, links, turns)
      : links.map((link) => (link === extract ? extract : { ...extract, ...link }))
  const isElsewhere = ({ quote, quote_end, segment_id }: Extract) =>
    quote !== extract.quote || quote_end !== extract.quote_end || segment_id !== extract.segment_id
  const turn = before.segments.find(({ id }) => id === extract.segment_id)
  if (turn && placed.some(isElsewhere)) {
    const turnIds = links.flatMap(({ segment_id }) => segment_id ?? [])
    onChange(extract, turn.text, placed, turnIds)
  }
  return placed
}

/**
 * Where the turn says the same words twice, those at the saved place may be the others by now: "Oh, no, no, no." And a
 * word that is typed anew, letter by letter, may have grown beyond them.
 */
function isSurelyIn({ text }: TranscriptSegment, extract: Extract): boolean {
  const span = savedSpan(extract, text)
  if (!span || text.indexOf(extract.quote) !== text.lastIndexOf(extract.quote)) return false
  const { atStart, atEnd } = wholeWordsIn(text, span)
  return atStart && atEnd
}

/** Lists show both without reading the interview. */
function asInTurn(extract: Extract, turn: TranscriptSegment | undefined): Extract {
  if (!turn) return extract
  const { line_number, speaker } = turn
  const isSame = extract.line_number === line_number && extract.speaker === speaker
  return isSame ? extract : { ...extract, line_number, speaker }
}

/**
 * An extract whose words now stand in several turns. The longest part stays what it was, wherever it is used; the others
 * are new extracts with its codes. What is written on words stands with their beginning.
 */
function partsOf(
  extract: Extract,
  links: readonly SourceLink[],
  turns: ReadonlyMap<string, TranscriptSegment>,
): Extract[] {
  const longest = links.reduce((one, other) =>
    other.quote.length > one.quote.length ? other : one,
  )
  const isWritten = extract.note_kind !== 'none'
  const kept = isWritten ? links[0] : longest
  return links.flatMap((link) => {
    const turn = turns.get(link.segment_id ?? '')
    if (!turn) return []
    const timestamp = extract.timestamp && formatTimestamp(turn.start)
    const part = { ...extract, ...link, segment_id: turn.id, timestamp }
    if (link === kept) return part
    if (isWritten || extract.code_ids.length === 0) return []
    return newAnnotation({ ...part, ...PLAIN_EXTRACT, flags: {} })
  })
}
