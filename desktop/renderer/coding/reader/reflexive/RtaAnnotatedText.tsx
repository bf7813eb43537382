/*
 * Cuts a turn's text wherever a passage, a note or the choice begins or ends, and draws each piece
 * as a span. Passages and notes become ranges, `annotationFragments` turns them into pieces, and
 * `Fragment` adds colours, attributes and pointer handling. What changes often, such as the spoken
 * or pointed-at passage, is read from the pane inside each fragment. The spans hold the text and
 * nothing else, because words are counted in it.
 */
import type { CSSProperties } from 'react'
import { freshCodesOn } from '../../../../shared/coding/freshCodes'
import { toneVariables } from '../../../../shared/coding/markTones'
import {
  annotationFragments,
  type PassageFragment,
} from '../../../../shared/coding/passageFragments'
import type { StatementSpan } from '../../../../shared/coding/statementSpan'
import type { TurnPassage } from '../../../../shared/coding/turnPassages'
import type { Lit, ReaderPane } from '../ReaderPane'
import { useReader } from '../useReader'
import styles from './RtaAnnotatedText.module.css'
import type { Look } from './RtaProps'

/** A reading note on a turn, and where its words stand now. */
export interface TurnNote {
  id: string
  text: string
  /**
   * Missing when the words have no place in the text. The note is then left out of the fragments.
   */
  span?: StatementSpan
}

interface AnnotatedTextProps {
  pane: ReaderPane
  text: string
  passages: readonly TurnPassage[]
  notes: readonly TurnNote[]
  /** None where nothing is coded. */
  look: Look | undefined
  /** The chosen words. */
  pending: StatementSpan | undefined
}

/**
 * A turn's text in fragments. Each says in its attributes all that lies on it: the margin, the tools and the stylesheet
 * go by them.
 */
export function RtaAnnotatedText(props: AnnotatedTextProps) {
  const { pane, text, passages, notes, pending } = props
  // A turn without passages reads the same empty string whatever the filter is, so filtering gives
  // it no reason to be drawn again.
  const filter = useReader(pane, (state) => (passages.length > 0 ? state.filter : ''))
  // An inspected note goes before a picked passage. Turns that hold neither get undefined, so
  // inspecting something concerns only the turn it lies on.
  const inspected = useReader(pane, ({ inspectedNote, picked }) => {
    const id = inspectedNote || picked
    return [...notes, ...passages.map(({ extract }) => extract)].some((each) => each.id === id)
      ? id
      : undefined
  })
  const ranges = [
    ...passages.flatMap(({ extract: { id, code_ids }, span }) =>
      span ? { id, codeIds: code_ids, ...span } : [],
    ),
    ...notes.flatMap(({ id, span }) => (span ? { id, kind: 'note', ...span } : [])),
  ]
  // A turn with nothing on it stays a bare string, without any span or attribute.
  if (ranges.length === 0 && !pending) return text
  return annotationFragments(text.length, ranges, { pending, filter, inspected }).map(
    (fragment) => (
      <Fragment key={fragment.start} {...props} fragment={fragment} inspected={inspected} />
    ),
  )
}

interface FragmentProps extends AnnotatedTextProps {
  fragment: PassageFragment
  inspected: string | undefined
}

function Fragment({ pane, fragment, inspected, text, passages, look }: FragmentProps) {
  const { start, end, codeIds, noteIds, assignmentIds } = fragment
  // Gives true or undefined, never false, because React would write `data-glow="false"` and a
  // selector for the bare attribute would still match. One matching id is enough: a lit code
  // lights each fragment that carries it.
  const isOn = ({ extractId, noteId, codeId }: Lit = {}) =>
    (extractId !== undefined && assignmentIds.includes(extractId)) ||
    (noteId !== undefined && noteIds.includes(noteId)) ||
    (codeId !== undefined && codeIds.includes(codeId)) ||
    undefined
  const lit = {
    'data-voiced': useReader(pane, ({ spoken }) => isOn({ extractId: spoken })),
    'data-glow': useReader(pane, ({ glow }) => isOn(glow)),
    'data-bloom': useReader(pane, ({ applied }) =>
      isOn(applied && { extractId: applied.extractId }),
    ),
    'data-pulse': useReader(pane, ({ pulse }) => isOn(pulse)),
  }
  const extracts = passages.map(({ extract }) => extract)
  const words = text.slice(start, end)
  const fresh = look?.isFresh ? freshCodesOn(fragment, extracts, look.isFresh) : []
  const ofInspected = extracts.find(({ id }) => id === inspected)?.code_ids
  // An inspected passage shows its own codes, otherwise the fresh ones go before all. Of “loss”
  // and “home” with only “home” fresh, the words take the colour of “home”. An inspected note has
  // no codes and falls through to the rest.
  const shown = (fragment.inspected && ofInspected) || (fresh.length > 0 ? fresh : codeIds)
  const tones = shown.length > 0 ? look?.tones.ofWords(shown) : undefined
  // While earlier codes rest, words that carry nothing fresh do not answer to the pointer either.
  const isPointable = assignmentIds.length > 0 && (!look?.isFresh || fresh.length > 0)
  return (
    <span
      className={styles.fragment}
      style={tones && (toneVariables(tones) as CSSProperties)}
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
      data-bands={tones?.bandVars && ''}
      data-fresh={fresh.length > 0 || undefined}
      data-note-mark={noteIds.length > 0 || undefined}
      data-whitespace={!words.trim() || undefined}
      {...lit}
      {...(isPointable && {
        onPointerEnter: () => pane.pointAt(assignmentIds, true),
        onPointerLeave: () => pane.pointAt(assignmentIds, false),
      })}
    >
      {words}
    </span>
  )
}

/**
 * The order decides: chosen words look chosen even on an inspected passage. Codes give “coded” in
 * the fill style only; in other styles `data-passive-code` still tells that they are there.
 */
function stateOf({ pending, inspected, codeIds }: PassageFragment, look: Look | undefined) {
  if (pending) return 'pending'
  if (inspected) return 'inspected'
  return codeIds.length > 0 && look?.marks.style === 'fill' ? 'coded' : 'plain'
}
