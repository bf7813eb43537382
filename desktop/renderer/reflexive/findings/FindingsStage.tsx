import { useState } from 'react'
import { isInFindings } from '../../../shared/reflexive/themes'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { SharedState } from '../../frame/SharedState'
import type { StageHost } from '../StageHost'
import { StageTools } from '../StageTools'
import { type AccountView, useDesk, useThemes } from '../themes/ThemeDesk'
import { BesideDraft } from './BesideDraft'
import { ExportPanel } from './ExportPanel'
import styles from './FindingsStage.module.css'
import { Introduction } from './Introduction'
import { Manuscript } from './Manuscript'
import { useFindingsExport } from './useFindingsExport'
import { WholeAccount } from './WholeAccount'
import { type WritingPlace, whileWriting } from './WritingPlace'
import { YourFindings } from './YourFindings'

const VIEWS: [view: AccountView, label: string][] = [
  ['read', 'Read the whole account'],
  ['export', 'Export findings…'],
]

/** On to the theme that is written, as the button that led there is gone. */
const focusCurrent = () =>
  document
    .querySelector<HTMLElement>('[data-finding-name][aria-current]')
    ?.focus({ preventScroll: true })

/** Where the findings are written, theme by theme, with the words of the participants between one's own. */
export function FindingsStage({ project, desk, themeId, selectTheme, bar }: StageHost) {
  const findings = useThemes().filter(isInFindings)
  const view = useDesk((state) => state.accountView)
  const isThere = findings.some(({ id }) => id === themeId)
  /** The theme in hand when one turned to the introduction: whoever takes up another one leaves it. */
  const [leftAt, turnFrom] = useState(isThere ? undefined : themeId)
  const inHand = findings.find(({ id }) => id === themeId) ?? findings[0]
  const theme = leftAt === themeId ? undefined : inHand
  const [place] = useState(() => new SharedState<WritingPlace>({}))
  const file = useFindingsExport(project.id)

  const show = (accountView: AccountView) => desk.set({ accountView })
  function open(themeId: string) {
    turnFrom(undefined)
    selectTheme(themeId)
  }
  return (
    <>
      <StageTools bar={bar}>
        {VIEWS.map(([id, label]) => (
          <button
            key={id}
            type="button"
            aria-pressed={view === id}
            className={styles.view}
            onClick={() => show(view === id ? 'write' : id)}
          >
            {label}
          </button>
        ))}
      </StageTools>
      <div
        key={view === 'write' ? 'writing' : 'reading'}
        data-fills=""
        className={styles.findings}
        {...whileWriting(place)}
      >
        <YourFindings
          findings={findings}
          currentId={theme?.id}
          onOpen={open}
          onIntroduction={() => turnFrom(themeId)}
        />
        {view !== 'write' && (
          <WholeAccount {...{ project, findings, view }} currentId={theme?.id} />
        )}
        {view === 'export' && (
          <ExportPanel
            {...{ findings, file }}
            onWrite={(themeId) => {
              open(themeId)
              show('write')
              onceDrawn(focusCurrent)
            }}
          />
        )}
        {view === 'write' && !theme && <Introduction hasThemes={findings.length > 0} />}
        {view === 'write' && theme && (
          <>
            <Manuscript key={theme.id} theme={theme} place={place} />
            <BesideDraft key={`beside ${theme.id}`} theme={theme} place={place} />
          </>
        )}
      </div>
    </>
  )
}
