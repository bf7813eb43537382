import type { Annotation } from '../../shared/coding/annotations'
import { resolveStatementSpan } from '../../shared/coding/statementSpan'
import { byId } from '../../shared/plain/byId'
import { sameEnds } from '../../shared/plain/sameEnds'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { followedFrom, rememberExtract } from './extractsAsBefore'

type Extracts = readonly Annotation[]

interface Saved {
  extract: Annotation
  /** What its turn says. */
  text: string
}

/** An extract whose words somebody types over: as it was when that began, and since the last save. */
interface TypedOver {
  before: Saved
  now: Saved
  /** How many the interview has: where some were split or joined, nobody types over words. */
  turns: number
}

/** By the extract's id. */
const typedOver = new Map<string, TypedOver>()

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
  const [turns, movedById] = [byId(after.segments), byId(moved)]
  const typed = new Map<string, Annotation>()
  for (const extract of extracts) {
    const { id, transcript_id, segment_id = '', quote } = extract
    const [text, now] = [turns.get(segment_id)?.text, movedById.get(id)]
    if (transcript_id !== transcriptId || text === undefined || now?.segment_id !== segment_id)
      continue
    const earlier = typedOver.get(id)
    if (earlier?.now.text === text) continue
    typedOver.delete(id)
    if (earlier?.turns === turns.size && goesOn(earlier, extract, text)) {
      const whole = follow(earlier, extract, after)
      typed.set(id, whole)
      typedOver.set(id, { ...earlier, now: { extract: whole, text } })
    } else if (now.quote !== quote || !resolveStatementSpan(now, text)) {
      const { segments = [] } = readBefore() ?? {}
      const was = segments.length === turns.size && segments.find((turn) => turn.id === segment_id)
      if (!was || was.text === text) continue
      const [before, current] = [
        { extract, text: was.text },
        { extract: now, text },
      ]
      typedOver.set(id, { before, now: current, turns: turns.size })
    }
  }
  return typed.size > 0 ? moved.map((extract) => typed.get(extract.id) ?? extract) : moved
}

/** Whether its turn was only changed in words, or beside them, that had been changed already. */
function goesOn({ before, now }: TypedOver, extract: Annotation, text: string): boolean {
  const [first, next] = [sameEnds(before.text, now.text), sameEnds(now.text, text)]
  const isBehind = /\s\S/.test(now.text.slice(now.text.length - first.end, next.start))
  const isBefore = /\S\s/.test(now.text.slice(now.text.length - next.end, first.start))
  return !isBehind && !isBefore && isSamePlace(now.extract, extract)
}

function follow(
  { before, now }: TypedOver,
  extract: Annotation,
  after: TranscriptDocument,
): Annotation {
  const { quote, quote_start, quote_end } = before.extract
  const began = { ...extract, quote, quote_start, quote_end }
  const whole = followedFrom(began, before.text, after)
  const isChanged = !isSamePlace(whole, extract) && now.text.includes(extract.quote)
  if (isChanged) rememberExtract(extract, now.text, [whole])
  return whole
}

const isSamePlace = (one: Annotation, other: Annotation): boolean =>
  one.quote === other.quote && one.quote_start === other.quote_start
