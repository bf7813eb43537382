/*
 * Turns one turn's text into spans, cut so that each has a single set of codes, notes and passages
 * on it. Passages and notes that have a place in the text become ranges, `annotationFragments`
 * cuts the text by them, and `Fragment` draws each piece with its offsets, ids and states as
 * attributes. Colour is settled per piece from the codes that matter most at the moment. Pointer
 * events go the other way, reporting the passages under a piece through `onPoint`.
 */
import { type CSSProperties, memo } from 'react'
import { freshCodesOn } from '../../../shared/coding/freshCodes'
import { toneVariables } from '../../../shared/coding/markTones'
import {
  annotationFragments,
  type FragmentOptions,
  type PassageFragment,
} from '../../../shared/coding/passageFragments'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import type { TurnPassage } from '../../../shared/coding/turnPassages'
import type { Lit } from './ReaderPane'
import styles from './RtaAnnotatedText.module.css'
import type { Look } from './RtaProps'

/** A reading note on a turn, and where its words stand now. */
export interface TurnNote {
  id: string
  text: string
  /**
   * Missing when the words have no place in the turn; the note then marks nothing in the text.
   */
  span?: StatementSpan
}

/**
 * Fragment options such as `pending`, `filter` and `inspected` are props under their own names, so
 * the whole props object can serve as the options of `annotationFragments`.
 */
export interface AnnotatedTextProps extends Omit<FragmentOptions, 'search'> {
  text: string
  passages: readonly TurnPassage[]
  notes: readonly TurnNote[]
  look: Look
  /** The passage being spoken. */
  voiced: string
  glow: Lit | undefined
  pulse: Lit | undefined
  applied: Lit | undefined
  /** Told of the passages under the pointer, and when it leaves them. */
  onPoint: (extractIds: readonly string[], on: boolean) => void
}

/**
 * A turn's text in fragments. Each says in its attributes all that lies on it: the margin, the tools and the stylesheet
 * go by them.
 */
export const RtaAnnotatedText = memo(function RtaAnnotatedText(props: AnnotatedTextProps) {
  const { text, passages, notes } = props
  // A passage or note without a span adds an empty list, which `flatMap` drops.
  const ranges = [
    ...passages.flatMap(({ extract: { id, code_ids }, span }) =>
      span ? { id, codeIds: code_ids, ...span } : [],
    ),
    ...notes.flatMap(({ id, span }) => (span ? { id, kind: 'note', ...span } : [])),
  ]
  // The start offset is the key, so no two fragments of a turn may begin at the same place.
  return annotationFragments(text.length, ranges, props).map((fragment) => (
    <Fragment key={fragment.start} {...props} fragment={fragment} />
  ))
})

function Fragment({ fragment, ...props }: AnnotatedTextProps & { fragment: PassageFragment }) {
  const { text, passages, look, inspected, voiced, glow, pulse, applied, onPoint } = props
  const { start, end, codeIds, noteIds, assignmentIds } = fragment
  const extracts = passages.map(({ extract }) => extract)
  const words = text.slice(start, end)
  const fresh = look.isFresh ? freshCodesOn(fragment, extracts, look.isFresh) : []
  const ofInspected = extracts.find(({ id }) => id === inspected)?.code_ids
  // The inspected passage's own codes come first, then fresh codes, then all codes on the words.
  // Where passages coded A and B overlap and B's is inspected, the words take B's tone alone. An
  // inspected note matches no extract and falls through to the next choice.
  const shown = (fragment.inspected && ofInspected) || (fresh.length > 0 ? fresh : codeIds)
  const tones = look.tones.ofWords(shown)
  // Gives `true` or `undefined`, never `false`, so that React leaves the attribute out. It looks
  // at passage and note ids only, which is why `data-glow` tests the code id separately.
  const isOn = (lit: Lit | undefined) =>
    (lit?.extractId !== undefined && assignmentIds.includes(lit.extractId)) ||
    (lit?.noteId !== undefined && noteIds.includes(lit.noteId)) ||
    undefined
  // Words with only a note on them do not answer the pointer, nor do words whose codes are all at
  // rest.
  const isPointable = assignmentIds.length > 0 && (!look.isFresh || fresh.length > 0)
  return (
    <span
      className={styles.fragment}
      style={toneVariables(tones) as CSSProperties}
      data-rta-fragment=""
      data-start={start}
      data-end={end}
      data-code-ids={codeIds.join(' ') || undefined}
      data-note-ids={noteIds.join(' ') || undefined}
      data-assignment-ids={assignmentIds.join(' ') || undefined}
      data-annotation-state={stateOf(fragment, look)}
      data-selection={fragment.pending || undefined}
      data-passive-code={codeIds.length > 0 || undefined}
      data-overlap={codeIds.length > 1 || undefined}
      data-bands={tones.bandVars && ''}
      data-fresh={fresh.length > 0 || undefined}
      data-note-mark={noteIds.length > 0 || undefined}
      data-voiced={isOn({ extractId: voiced })}
      data-glow={isOn(glow) || (glow?.codeId && codeIds.includes(glow.codeId)) || undefined}
      data-bloom={isOn(applied && { extractId: applied.extractId })}
      data-pulse={isOn(pulse)}
      data-whitespace={!words.trim() || undefined}
      {...(isPointable && {
        // Overlapping passages are reported together, on leaving as on entering.
        onPointerEnter: () => onPoint(assignmentIds, true),
        onPointerLeave: () => onPoint(assignmentIds, false),
      })}
    >
      {words}
    </span>
  )
}

/**
 * The order is the rule: chosen words that are also inspected count as pending. Codes give 'coded'
 * only in the fill style; in another style the words stay 'plain', though their code ids are still
 * in the attributes.
 */
function stateOf({ pending, inspected, codeIds }: PassageFragment, { marks }: Look) {
  if (pending) return 'pending'
  if (inspected) return 'inspected'
  return codeIds.length > 0 && marks.style === 'fill' ? 'coded' : 'plain'
}
