import buttons from '../../frame/controls/buttons.module.css'
import { Toggles } from '../../frame/controls/Toggles'
import { SearchMenu } from '../../frame/menus/SearchMenu'
import { HeaderChoice } from '../../studio/HeaderChoice'
import { MenuAction, MenuDivider, ViewMenu } from '../../studio/ViewMenu'
import {
  type ReadingTypography,
  ReadingTypographyRows,
} from '../../transcript/ReadingTypographyRows'
import { type StudioDesk, useDesk } from '../StudioDesk'
import type { ViewMode } from '../StudioState'
import type { TableLook } from './TableLook'
import styles from './TranscriptHeader.module.css'

interface ViewToolsProps {
  desk: StudioDesk
  look: TableLook
  typography: ReadingTypography
  /** One of the menus is open: the header it stands in has to stay. */
  onMenu: (isOpen: boolean) => void
}

const VIEWS: Record<ViewMode, string> = { matrix: 'Table', read: 'Read' }
const VIEW_HINTS: Record<ViewMode, string> = {
  matrix: 'Statements and transcript beside your exploratory notes',
  read: 'A focused reading page with speaker breaks and analysis beneath each passage',
}

/** The table, or the words to be read. */
export function ViewToggles({ desk }: Pick<ViewToolsProps, 'desk'>) {
  const viewMode = useDesk(desk, (state) => state.viewMode)
  return (
    <Toggles
      label="Reading mode"
      names={VIEWS}
      hints={VIEW_HINTS}
      value={viewMode}
      onChoose={(view) => desk.chooseView(view)}
    />
  )
}

/** Says how one begins. */
export function WritingHint({ desk }: Pick<ViewToolsProps, 'desk'>) {
  const isTable = useDesk(desk, (state) => state.viewMode === 'matrix')
  return (
    <span className={styles.hint}>
      {isTable ? 'Click a blank cell to write' : 'Select words to annotate'}
    </span>
  )
}

interface ThemeBrowserProps extends ViewToolsProps {
  /** Words can wear the hue of their theme: each is told there, also when nobody chose it. */
  hasHues?: boolean
}

/** Lights up what belongs to a personal theme. */
export function ThemeBrowser({ desk, look, onMenu, hasHues }: ThemeBrowserProps) {
  const family = useDesk(desk, (state) => state.family)
  const { pets } = look
  if (!look.showIpa || pets.length === 0) return null
  return (
    <SearchMenu
      label="Browse personal themes"
      buttonText={`Themes · ${pets.length}`}
      className={styles.menu}
      options={pets.map(({ name, get, color }) => ({
        value: name,
        label: name,
        detail: get || 'Not grouped',
        color: hasHues ? look.hues.get(name) : color,
        current: name === family,
      }))}
      onSelect={(name) => desk.set({ family: name })}
      onPreview={(name = '') => desk.set({ familyPreview: name })}
      onOpenChange={onMenu}
    />
  )
}

/** The personal theme that is lit, until it is let go. */
export function FamilyPill({ desk, look }: Pick<ViewToolsProps, 'desk' | 'look'>) {
  const family = useDesk(desk, (state) => state.family)
  if (!family) return null
  return (
    <span role="status" className={styles.pill}>
      <span
        className={styles.hue}
        style={{ background: look.hues.get(family) ?? 'var(--accent)' }}
      />
      <span className={styles.pillName}>{family}</span>
      <button
        type="button"
        className={buttons.quiet}
        onClick={() => desk.select({ kind: 'pet', id: family })}
      >
        Open
      </button>
      <button
        type="button"
        aria-label={`Let go of “${family}”`}
        title="Let go (esc)"
        className={buttons.icon}
        onClick={() => desk.set({ family: '' })}
      >
        ×
      </button>
    </span>
  )
}

export function InterviewViewMenu({ desk, typography, onMenu }: ViewToolsProps) {
  const keepsHeader = useDesk(desk, (state) => state.keepsHeader)
  const isTable = useDesk(desk, (state) => state.viewMode === 'matrix')
  const isFitted = useDesk(desk, (state) => state.columns === undefined)
  return (
    <ViewMenu label="View" onOpenChange={onMenu}>
      <ReadingTypographyRows {...typography} />
      <MenuDivider />
      <HeaderChoice stays={keepsHeader} onChange={(stays) => desk.keepHeader(stays)} />
      {isTable && desk.showIpa && (
        <>
          <MenuDivider />
          <MenuAction
            label="Reset columns"
            detail={isFitted ? 'Columns already fit the window' : 'Columns fit the window again'}
            disabled={isFitted}
            onSelect={() => desk.keepColumns(undefined)}
          />
        </>
      )}
    </ViewMenu>
  )
}
