/*
 * Sums up the codes of a turn as one button with a few coloured dots, which opens the turn in the
 * side panel. The codes pass through freshness, mark style and filter. If none are left, a picked
 * passage on this turn still keeps the button, so that there is a way back to it.
 */
import type { TurnPassage } from '../../../../shared/coding/turnPassages'
import { countOf } from '../../../../shared/plain/countOf'
import { recordIn } from '../../../study/recordIn'
import { useCodes } from '../../../study/useStored'
import { CodeDot } from '../../CodeDot'
import type { ReaderPane } from '../ReaderPane'
import { inspectTurn } from '../sidePanel'
import { useReader } from '../useReader'
import type { Look } from './RtaProps'
import styles from './TurnCodes.module.css'

/** Colours that are shown. */
const DOTS = 3

interface TurnCodesProps {
  pane: ReaderPane
  turnId: string
  passages: readonly TurnPassage[]
  look: Look
  tabIndex: number
}

/** The codes of a turn beside it, where there is no room for their names. */
export function TurnCodes({ pane, turnId, passages, look, tabIndex }: TurnCodesProps) {
  const { marks, tones, isFresh } = look
  const codes = useCodes(pane.host.project.id).value
  const filter = useReader(pane, (state) => state.filter)
  // Found only if the picked passage lies on this turn; for other turns it is undefined.
  const picked = useReader(pane, (state) =>
    passages.find(({ extract }) => extract.id === state.picked),
  )
  // A code on two passages counts once, at its first place. It stays if it is fresh on at least
  // one of them.
  const idsOf = (passages: readonly TurnPassage[]) => [
    ...new Set(
      passages.flatMap(({ extract: { id, code_ids } }) =>
        code_ids.filter((codeId) => isFresh?.(id, codeId) !== false),
      ),
    ),
  ]
  const shown =
    marks.style === 'hidden' ? [] : idsOf(passages).filter((id) => !filter || id === filter)
  if (shown.length === 0 && !picked) return null
  // Shown codes come first; otherwise the picked passage lends its own, even those that the filter
  // or hidden style holds back. Five codes give three dots and +2, three give no number.
  const dots = shown.length > 0 ? shown : (picked?.extract.code_ids ?? [])
  return (
    <button
      type="button"
      tabIndex={tabIndex}
      data-active={picked !== undefined || undefined}
      aria-label={
        shown.length > 0
          ? `${countOf(shown.length, 'code')} in this turn`
          : 'Inspected passage in this turn'
      }
      title={dots.map((id) => recordIn(codes, id)?.name ?? 'Unavailable code').join(', ')}
      className={styles.codes}
      onClick={() => inspectTurn(pane, turnId)}
    >
      {dots.slice(0, DOTS).map((id) => (
        <CodeDot key={id} colour={tones.ofCode(id)} />
      ))}
      {dots.length > DOTS && <small>+{dots.length - DOTS}</small>}
    </button>
  )
}
