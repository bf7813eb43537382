/*
 * Shows what an opened code holds: its counts, memo, passages and colours, with buttons that act
 * on it. Renaming is handed back to the caller, because the name's field is not drawn here.
 * Pointing at a passage narrows the pane's glow from the whole code to that passage, and clicking
 * it goes to its place.
 */
import type { Annotation } from '../../../../shared/coding/annotations'
import type { Code } from '../../../../shared/coding/codes'
import { clipWords } from '../../../../shared/plain/clipWords'
import { formatTimestamp } from '../../../../shared/plain/formatTimestamp'
import { whoseInterview } from '../../../../shared/speakers/whoseInterview'
import { hasPassageTiming } from '../../../audio/hasPassageTiming'
import buttons from '../../../frame/controls/buttons.module.css'
import text from '../../../frame/controls/text.module.css'
import { languageOf } from '../../../study/languageOf'
import { CodeSwatches } from '../../CodeSwatches'
import { applyCode, recolourCode } from '../codingActions'
import { revealPassage } from '../goTo'
import type { ReaderPane } from '../ReaderPane'
import { isAdrift, SourceLinkNote } from '../SourceLinkNote'
import { useReader } from '../useReader'
import styles from './OpenCode.module.css'

/** Letters of a passage that are shown. */
const SNIPPET = 70

interface OpenCodeProps {
  pane: ReaderPane
  code: Code
  /**
   * Their number is shown beside the study's total, and an empty list leaves out the passages
   * altogether.
   */
  linked: readonly Annotation[]
  total: number
  onRename: () => void
}

/** Where a code stands in this interview, and what can be done with it. */
export function OpenCode({ pane, code, linked, total, onRename }: OpenCodeProps) {
  const { id, name, memo } = code
  const hasChoice = useReader(pane, ({ chosen }) => chosen !== undefined)
  const isCoding = useReader(pane, (state) => state.isCoding)
  // Without an id the glow widens to the whole code instead of going out, because a pointer
  // leaving a passage is usually still inside the code's row. The passages need no blur handler:
  // the row lights the code as focus enters any control in it, before a passage's own handler
  // narrows the glow, and dims when focus leaves the row.
  const light = (extractId?: string) =>
    pane.set({ glow: extractId === undefined ? { codeId: id } : { extractId } })
  return (
    <div className={styles.open}>
      <p className={text.small}>
        {linked.length} with {whoseInterview(pane.material.interview)} · {total} in the study
      </p>
      {memo && <p className={styles.memo}>{memo}</p>}
      {/* Above the list, which grows with each use. */}
      <div className={styles.actions}>
        {hasChoice && (
          <button
            type="button"
            className={buttons.primary}
            disabled={isCoding}
            onClick={() => applyCode(pane, code)}
          >
            Apply to selection
          </button>
        )}
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => pane.host.rta?.openCollection(id)}
        >
          Open code
        </button>
        <button type="button" className={buttons.quiet} onClick={onRename}>
          Rename
        </button>
      </div>
      {linked.length > 0 && (
        <ul>
          {linked.map((extract) => {
            // Decides where a click leads: a passage that is adrift opens its source through the
            // host and carries a note, while any other is revealed in the text. Either way the
            // button is labelled with the whole quote, though what it shows is clipped.
            const isLost = isAdrift(pane.material, extract)
            return (
              <li key={extract.id}>
                <button
                  type="button"
                  lang={languageOf(extract)}
                  aria-label={`“${extract.quote}”`}
                  aria-description="Go to passage"
                  className={styles.snippet}
                  onPointerEnter={() => light(extract.id)}
                  onPointerLeave={() => light()}
                  onFocus={() => light(extract.id)}
                  onClick={() =>
                    isLost ? pane.host.openSource(extract) : revealPassage(pane, extract)
                  }
                >
                  “{clipWords(extract.quote, SNIPPET)}” <Time pane={pane} extract={extract} />
                </button>
                {isLost && <SourceLinkNote />}
              </li>
            )
          })}
        </ul>
      )}
      <CodeSwatches
        label={`Colour for ${name}`}
        code={code}
        onChoose={(colour) => recolourCode(pane, id, colour)}
      />
    </div>
  )
}

/**
 * Gives the start of the turn and not of the passage, so two passages in one turn show the same
 * time. Nothing is drawn when the interview has no src, the passage has no turn, or the turn has
 * no passage timing.
 */
function Time({ pane, extract }: Pick<OpenCodeProps, 'pane'> & { extract: Annotation }) {
  // turnOf is called on its own, apart from the material, so it must not depend on this.
  const { src, turnOf } = pane.material
  const turn = src ? turnOf(extract) : undefined
  if (!turn || !hasPassageTiming(turn)) return null
  return <span className={text.quiet}>{formatTimestamp(turn.start)}</span>
}
