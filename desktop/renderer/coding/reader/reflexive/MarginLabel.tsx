/*
 * Draws one code on one passage as a button in the margin, and opens a menu from it. The passage's
 * memo, the code's record and the study's themes are turned into its title, its description and a
 * quotation mark. The reasons and theme names worked out here are handed on to the menu, so both
 * show the same ones.
 */
import type { CSSProperties } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import { reasonsIn } from '../../../../shared/coding/codeReasons'
import text from '../../../frame/controls/text.module.css'
import { useMenuPanel } from '../../../frame/menus/useMenuPanel'
import { useCode } from '../../../study/useStored'
import { CodeDot } from '../../CodeDot'
import type { ReaderPane } from '../ReaderPane'
import { useReader } from '../useReader'
import { MarginLabelMenu } from './MarginLabelMenu'
import styles from './RtaMargin.module.css'

interface MarginLabelProps {
  pane: ReaderPane
  extract: Annotation
  about: string | undefined
  codeId: string
  colour: string
  tabIndex: number
}

/** A code on a passage, named beside it. */
export function MarginLabel({ pane, extract, about, codeId, colour, tabIndex }: MarginLabelProps) {
  const { id, memo } = extract
  const code = useCode(pane.host.project.id, codeId)
  const name = code?.name ?? 'Unavailable code'
  // Reasons are looked up for a code, so without its record there are none. The label is still
  // drawn under the fallback name, and its menu can still be opened.
  const reasons = code ? reasonsIn(memo, code) : []
  const because = reasons.map((reason) => `because ${reason}`)
  // Goes by the passage and not by the code, so all labels on one passage name the same themes.
  // Themes called "Trust" and " " give "Trust, an unnamed theme".
  const quotedIn = (pane.host.rta?.themes ?? [])
    .filter(({ evidenceIds }) => evidenceIds.includes(id))
    .map((theme) => theme.name.trim() || 'an unnamed theme')
    .join(', ')
  const isSpoken = useReader(pane, ({ spoken }) => spoken === id)
  // Both ids have to match: a passage can carry several codes, and its other labels should not be
  // marked as arriving.
  const isArriving = useReader(
    pane,
    ({ applied }) => applied?.extractId === id && applied.codeId === codeId,
  )
  const menu = useMenuPanel<HTMLDivElement>(
    { align: 'end', gap: 6, margin: [12, 12], tight: 'cover' },
    (panel) => panel.querySelector<HTMLElement>('button'),
  )
  // Glows by passage, where a row in the code bank glows by code, so pointing here does not ask
  // for the code's other passages.
  const light = () => pane.set({ glow: { extractId: id } })
  const dim = () => pane.set({ glow: undefined })
  return (
    <>
      <button
        ref={menu.trigger}
        type="button"
        tabIndex={tabIndex}
        data-margin-label={id}
        data-voiced={isSpoken || undefined}
        data-arriving={isArriving || undefined}
        aria-haspopup="dialog"
        aria-expanded={menu.open}
        title={[name, ...because].join('\n')}
        aria-description={[about, ...because].filter(Boolean).join(', ')}
        className={styles.label}
        style={{ '--mark': colour } as CSSProperties}
        onPointerEnter={light}
        onPointerLeave={dim}
        onFocus={light}
        onBlur={dim}
        onClick={menu.toggle}
      >
        <CodeDot colour={colour} />
        <span className={text.twoLines}>
          {name}
          {quotedIn && (
            <span title={`Quoted in ${quotedIn}`}>
              <span aria-hidden="true"> ❝</span>
              <span className={text.forSpeech}>, quoted in {quotedIn}</span>
            </span>
          )}
        </span>
      </button>
      {menu.open && (
        <MarginLabelMenu
          ref={menu.panel}
          pane={pane}
          extract={extract}
          codeId={codeId}
          reasons={reasons}
          quotedIn={quotedIn}
          colour={colour}
          onClose={menu.close}
          onLeave={menu.closeAndReturn}
        />
      )}
    </>
  )
}
