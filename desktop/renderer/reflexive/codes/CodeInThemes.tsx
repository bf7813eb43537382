/*
 * Frames CodeDetail as a pane with a way back to the themes. Going back empties the desk's codeId,
 * the same field from which CodeDetail takes its code. CodeDetail is used without isCollection, so
 * the colour control and the source count stay out.
 */
import buttons from '../../frame/controls/buttons.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import pane from '../../studio/pane.module.css'
import { useThemeDesk } from '../themes/ThemeDesk'
import { CodeDetail } from './CodeDetail'

/** A code that is looked into while themes are built, in place of their cards. */
export function CodeInThemes() {
  const desk = useThemeDesk()
  return (
    <section aria-label="Candidate themes" className={pane.cards}>
      <header className={pane.head}>
        <div className={pane.title}>
          <h2>Edit code</h2>
          <button type="button" className={buttons.quiet} onClick={() => desk.set({ codeId: '' })}>
            ‹ Back to themes
          </button>
        </div>
      </header>
      <div className={pane.scroller}>
        <CodeDetail />
        <TopControl />
      </div>
    </section>
  )
}
