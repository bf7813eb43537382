import type { Annotation } from '../../shared/coding/annotations'
import { resolveStatementSpan } from '../../shared/coding/statementSpan'
import { byId } from '../../shared/plain/byId'
import { sameEnds } from '../../shared/plain/sameEnds'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { followedFrom, rememberExtract } from './extractsAsBefore'

type Extracts = readonly Annotation[]

/** An extract with its turn, as both were stored once. */
interface Saved {
  extract: Annotation
  text: string
  /** The id of the turn below: where it is another one, turns were split or joined. */
  below: string | undefined
}

/** Extracts whose words somebody types over, by their ids: as they were when that began, and since the last save. */
const typedOver = new Map<string, { began: Saved; latest: Saved }>()

/**
 * The extracts once an interview is saved, with those whose words are still being typed where they would stand had
 * nothing been saved meanwhile: whoever stops to listen has neither taken words out nor come to their end.
 */
export function extractsTypedOver(
  transcriptId: string,
  extracts: Extracts,
  moved: Extracts,
  readBefore: () => TranscriptDocument | null,
  after: TranscriptDocument,
): Extracts {
  const movedById = byId(moved)
  const typed = new Map<string, Annotation>()
  for (const extract of extracts) {
    const { id, transcript_id, segment_id } = extract
    const followed = movedById.get(id)
    if (transcript_id !== transcriptId || followed?.segment_id !== segment_id) continue
    const now = followed && savedIn(after, followed)
    const earlier = typedOver.get(id)
    if (!now || earlier?.latest.text === now.text) continue
    typedOver.delete(id)
    const whole = earlier && typedOn(earlier, extract, now, after)
    if (whole) {
      typed.set(id, whole)
      typedOver.set(id, { began: earlier.began, latest: { ...now, extract: whole } })
    } else if (now.extract.quote !== extract.quote || !isFound(now)) {
      const stored = readBefore()
      const began = stored && savedIn(stored, extract)
      const isTyped = began && began.text !== now.text && began.below === now.below
      if (isTyped) typedOver.set(id, { began, latest: now })
    }
  }
  return typed.size > 0 ? moved.map((extract) => typed.get(extract.id) ?? extract) : moved
}

function savedIn({ segments }: TranscriptDocument, extract: Annotation): Saved | undefined {
  const index = segments.findIndex(({ id }) => id === extract.segment_id)
  const turn = segments[index]
  return turn && { extract, text: turn.text, below: segments[index + 1]?.id }
}

const isFound = ({ extract, text }: Saved): boolean =>
  resolveStatementSpan(extract, text) !== undefined

/** Where an extract stands if its words are still being typed; none when nothing is left of those that it had at first. */
function typedOn(
  { began, latest }: { began: Saved; latest: Saved },
  extract: Annotation,
  now: Saved,
  after: TranscriptDocument,
): Annotation | undefined {
  const isLatest = isSamePlace(latest.extract, extract) && latest.below === now.below
  if (!isLatest || !goesOn(began.text, latest.text, now.text)) return undefined
  const { quote, quote_start, quote_end } = began.extract
  const whole = followedFrom({ ...extract, quote, quote_start, quote_end }, began.text, after)
  if (!isFound({ ...now, extract: whole }) && isFound(now)) return undefined
  if (!isSamePlace(whole, extract) && isFound(latest))
    rememberExtract(extract, latest.text, [whole])
  return whole
}

const isSamePlace = (one: Annotation, other: Annotation): boolean =>
  one.quote === other.quote && one.quote_start === other.quote_start

/**
 * Whether a text was only changed in words, or beside them, that had been changed already. What comes behind a single word
 * that was put right is new.
 */
function goesOn(began: string, latest: string, now: string): boolean {
  const [first, next] = [sameEnds(began, latest), sameEnds(latest, now)]
  const isBehind = /\s\S/.test(latest.slice(latest.length - first.end, next.start))
  const isBefore = /\S\s/.test(latest.slice(latest.length - next.end, first.start))
  const replaced = began.slice(first.start, began.length - first.end)
  const typed = now.slice(next.start, now.length - next.end)
  return !isBehind && !isBefore && (/\s/.test(replaced) || !/\s/.test(typed))
}
