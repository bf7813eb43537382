/*
 * Looks up the selected theme and shows it with a head, a row of tabs and a side panel. The chosen
 * tab is kept in the desk's selection, while the panel and the subtheme being typed are local
 * state. Evidence is fetched once here and handed to both the evidence tab and the panel, so what
 * is traced in one is seen in the other. Choosing a tab or closing the panel ends the tracing.
 */
import { type ReactNode, useState } from 'react'
import { Link } from 'react-router'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Toggles } from '../../frame/controls/Toggles'
import { ItemHead } from '../library/ItemPage'
import { PageWithDetails } from '../PageWithDetails'
import type { StudioDesk } from '../StudioDesk'
import type { ThemeSelection, ThemeTab } from '../StudioState'
import { NO_SUBTHEME } from './AddSubtheme'
import { Evidence } from './evidence/Evidence'
import { TracedDetails } from './evidence/TracedDetails'
import { useEvidence } from './evidence/useEvidence'
import { GroupOverview } from './GroupOverview'
import type { OpenTheme } from './openTheme'
import { PetOverview } from './PetOverview'
import { Reflections } from './Reflections'
import { SubthemesTab } from './SubthemesTab'
import { ThemeCounts } from './ThemeCounts'
import styles from './ThemePage.module.css'
import { renameTheme } from './themeEdits'
import { useOpenTheme } from './useOpenTheme'
import { Writing } from './Writing'

interface ThemePageProps {
  desk: StudioDesk
  selection: ThemeSelection
  /** The way back to where it was opened, if there is one. */
  back?: ReactNode
}

/** A personal or group experiential theme: what it says, what it rests on, and what was written of it. */
export function ThemePage(props: ThemePageProps) {
  // Nothing is drawn while no theme is found. The split in two components lets the inner one call
  // its hooks with a theme that is certain to be there.
  const theme = useOpenTheme(props.desk, props.selection)
  return theme && <OpenThemePage {...props} theme={theme} />
}

const KINDS = { pet: 'Personal Experiential Theme (PET)', get: 'Group Experiential Theme (GET)' }

/**
 * Has no subthemes, which are shown for group themes alone. It is passed to `Toggles` under the
 * type of `TABS`, so the type checker will not notice if a label is missing here.
 */
const PET_TABS = { build: 'Overview', evidence: 'Evidence', writing: 'Writing' }
const TABS = { build: 'Overview', subthemes: 'Subthemes', evidence: 'Evidence', writing: 'Writing' }

function OpenThemePage({ desk, selection, back, theme }: ThemePageProps & { theme: OpenTheme }) {
  // A selection made without a tab, such as one with just a kind and an id, opens the overview.
  const { tab = 'build' } = selection
  // Holds only whether the panel was opened by hand. It is also open whenever something is traced,
  // whatever this says.
  const [hasPanel, setPanel] = useState(false)
  // Kept above the tabs, because `SubthemesTab` is unmounted when another tab is chosen and a
  // half-typed subtheme would go with it.
  const [newSubtheme, setNewSubtheme] = useState(NO_SUBTHEME)
  const evidence = useEvidence(desk, theme, tab === 'evidence')
  const { traced, trace } = evidence
  const parts = { desk, theme }

  function openTab(chosen: ThemeTab) {
    // Spreading the old selection keeps the kind and id, so the same theme stays open and only its
    // tab changes.
    desk.set({ selection: { ...selection, tab: chosen } })
    trace(undefined)
  }
  function openPanel(isOpen: boolean) {
    setPanel(isOpen)
    // The panel is open while either condition holds. With a trace left in place,
    // `setPanel(false)` alone would not close it.
    if (!isOpen) trace(undefined)
  }
  return (
    <PageWithDetails
      panel="Reflections"
      isOpen={hasPanel || traced !== undefined}
      onOpen={openPanel}
      details={
        <TracedDetails {...parts} evidence={evidence} otherwise={<Reflections {...parts} />} />
      }
    >
      {back}
      <ItemHead
        kind={KINDS[theme.kind]}
        title={theme.name}
        actions={
          <>
            {(theme.pet ?? theme.get) && (
              <button
                type="button"
                className={buttons.quiet}
                onClick={() => void renameTheme(desk, theme)}
              >
                <Icon name="pencil" size={14} />
                Rename
              </button>
            )}
            <Link to={`/projects/${desk.project.id}/export`} className={buttons.quiet}>
              <Icon name="export" size={14} />
              Export
            </Link>
          </>
        }
        about={<ThemeCounts {...parts} />}
      />
      <div className={styles.tabs}>
        <Toggles
          label="Parts of this theme"
          names={theme.kind === 'get' ? TABS : (PET_TABS as typeof TABS)}
          value={tab}
          onChoose={openTab}
        />
      </div>
      {tab === 'build' &&
        (theme.kind === 'get' ? <GroupOverview {...parts} /> : <PetOverview {...parts} />)}
      {tab === 'subthemes' && theme.get && (
        <SubthemesTab {...parts} get={theme.get} draft={newSubtheme} onDraft={setNewSubtheme} />
      )}
      {tab === 'evidence' && <Evidence {...parts} evidence={evidence} />}
      {tab === 'writing' && <Writing {...parts} />}
    </PageWithDetails>
  )
}
