import { useRef } from 'react'
import { useNavigate } from 'react-router'
import { countOf } from '../../../../shared/plain/countOf'
import { has } from '../../../../shared/plain/has'
import buttons from '../../../frame/controls/buttons.module.css'
import { EmptyState } from '../../../frame/controls/EmptyState'
import { Icon } from '../../../frame/controls/Icon'
import { Toggles } from '../../../frame/controls/Toggles'
import text from '../../../frame/controls/text.module.css'
import { useStudySaveState } from '../../../frame/saving/useSaveState'
import { retrySaves } from '../../runHistory'
import type { StudioDesk } from '../../StudioDesk'
import type { CrossCaseEvidence } from '../evidence/crossCaseEvidence'
import { crossCaseKey, useCrossCaseView } from '../useCrossCaseView'
import { useKeptScroll } from '../useKeptScroll'
import { ContributionTable } from './ContributionTable'
import { Finding } from './Finding'
import styles from './Findings.module.css'

interface FindingsProps {
  desk: StudioDesk
  model: CrossCaseEvidence
}

const VIEWS = { outline: 'Outline', contributions: 'Contributions' }
type View = keyof typeof VIEWS

const isView = (value: unknown): value is View => has(['outline', 'contributions'], value)

/** Where the account across all interviews is written. */
export function FindingsWorkspace({ desk, model }: FindingsProps) {
  const { id } = desk.project
  const [view, setView] = useCrossCaseView<View>(id, 'findings-view', 'outline', isView)
  const screen = useRef<HTMLElement>(null)
  const navigate = useNavigate()
  useKeptScroll(crossCaseKey(id, `findings-scroll:${view}`), () => screen.current?.parentElement)
  const { gets, cases } = model
  function organise() {
    desk.chooseCrossView('themes')
    desk.selectAll('build')
  }
  return (
    <section ref={screen} aria-label="Findings workspace" className={styles.screen}>
      <header className={styles.top}>
        <h2>Findings</h2>
        <p>Develop your account across cases and follow its evidence.</p>
        <button
          type="button"
          className={buttons.button}
          onClick={() => navigate(`/projects/${id}/export`)}
        >
          <Icon name="export" size={14} /> Open exports
        </button>
      </header>
      <div className={styles.tools}>
        <Toggles
          label="Findings view"
          names={VIEWS}
          value={view}
          onChoose={(chosen) => {
            desk.set({ evidence: undefined })
            setView(chosen)
          }}
        />
        <span className={text.quiet}>
          {countOf(gets.length, 'group theme')} · {countOf(cases.length, 'interview')}
        </span>
      </div>
      {view === 'contributions' ? (
        <ContributionTable desk={desk} model={model} organise={organise} />
      ) : (
        <Outline desk={desk} model={model} organise={organise} />
      )}
    </section>
  )
}

function Outline({ desk, model, organise }: FindingsProps & { organise: () => void }) {
  const { gets, ungrouped } = model
  if (gets.length === 0) {
    return (
      <EmptyState
        title="Bring your findings together"
        action={
          <button type="button" data-main-action="" className={buttons.primary} onClick={organise}>
            Build group themes
          </button>
        }
      >
        Group themes will appear here with your memos and evidence.
      </EmptyState>
    )
  }
  const left = countOf(ungrouped.length, 'personal theme')
  return (
    <>
      <p className={text.quiet}>
        Write in each group memo. These are the same memos used in Group themes and your exports.
      </p>
      <SaveLine desk={desk} />
      {gets.map((group, place) => (
        <Finding key={group.theme.id} desk={desk} group={group} number={place + 1} />
      ))}
      <footer className={styles.foot}>
        {ungrouped.length > 0
          ? `${left} ${ungrouped.length === 1 ? 'is' : 'are'} not yet grouped.`
          : 'Your existing theme links remain available to review.'}
        <button type="button" className={buttons.quiet} onClick={organise}>
          Organise group themes
        </button>
      </footer>
    </>
  )
}

/** Stays in view while what is written isn't saved. */
function SaveLine({ desk }: { desk: StudioDesk }) {
  const state = useStudySaveState(desk.project.id)
  if (state === 'saved') return null
  return (
    <div role="status" className={styles.saving}>
      <p>
        {state === 'saving' ? (
          'Saving…'
        ) : (
          <>
            Not saved. Your writing is kept here.{' '}
            <button type="button" className={buttons.quiet} onClick={() => void retrySaves(desk)}>
              Retry
            </button>
          </>
        )}
      </p>
    </div>
  )
}
