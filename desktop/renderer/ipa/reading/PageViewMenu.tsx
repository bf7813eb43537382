/*
 * Builds the View menu of the reading page out of rows that each show one current value and hand a
 * new one back. Marks, colours, earlier and listening choices are preferences and go through
 * `page.prefer`, while the notes pass goes through `page.showNotes` and the header choice to the
 * desk. Nothing is kept in the menu itself: what is shown comes back from the page and desk state.
 */
import type { CSSProperties } from 'react'
import { changeMarkStyle } from '../../../shared/coding/markPreferences'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { ChoiceRow } from '../../frame/controls/ChoiceRow'
import { HeaderChoice } from '../../studio/HeaderChoice'
import { EarlierChoice, ListenChoice } from '../../studio/ReadingChoices'
import { MenuDivider, ViewMenu } from '../../studio/ViewMenu'
import {
  type ReadingTypography,
  ReadingTypographyRows,
} from '../../transcript/ReadingTypographyRows'
import { useDesk } from '../StudioDesk'
import { type Page, usePage } from './Page'
import type { NotesPass } from './pageChoices'
import { COLOURS, STYLES } from './pagePreferences'

/**
 * Labels by style. The row walks through `STYLES` and looks each one up here, so a style added
 * there needs a label here too.
 */
const MARKS = {
  fill: 'Soft fill',
  underline: 'Underline',
  margin: 'Margins only',
  hidden: 'Hidden',
}
/**
 * Labels by key of `COLOURS`. The row they stand in is disabled while the marks are hidden.
 */
const COLOUR_NAMES = { statement: 'By statement', one: 'One colour', theme: 'By personal theme' }
/**
 * `all` comes first and is no kind of note, so the row names it itself and takes the other labels
 * from `NOTE_KIND_LABEL`.
 */
const PASSES: readonly NotesPass[] = ['all', ...NOTE_KINDS]

/** Each kind of note is named in the type that it is set in. */
const KIND_STYLES: Partial<Record<NotesPass, CSSProperties>> = {
  linguistic: { fontStyle: 'italic' },
  conceptual: { textDecoration: 'underline', textUnderlineOffset: '0.22em' },
}

interface PageViewMenuProps {
  page: Page
  typography: ReadingTypography
  /**
   * Handed on to the listening choice alone; the other rows don't depend on it.
   */
  hasSound: boolean
  onOpenChange: (isOpen: boolean) => void
}

/** How the page is read. */
export function PageViewMenu({ page, typography, hasSound, onOpenChange }: PageViewMenuProps) {
  const { desk } = page
  // `lens` and `isFocused` decide which rows there are: the earlier choice shows only under the
  // `reflect` lens, and the header choice only outside focus.
  const { preferences, pass, lens, isFocused } = usePage(page, (state) => state)
  const keepsHeader = useDesk(desk, (state) => state.keepsHeader)
  return (
    <ViewMenu
      label="View"
      onOpenChange={onOpenChange}
      initialFocusSelector='[data-choice="ipa-marks"] [aria-checked="true"]'
    >
      <ChoiceRow
        label="Marks"
        choice="ipa-marks"
        keys={STYLES}
        value={preferences.style}
        name={(style) => MARKS[style]}
        onChoose={(style) => page.prefer(changeMarkStyle(preferences, style))}
      />
      <ChoiceRow
        label="Colour"
        choice="ipa-colours"
        keys={COLOURS}
        value={preferences.colours}
        name={(colours) => COLOUR_NAMES[colours]}
        disabled={preferences.style === 'hidden'}
        onChoose={(colours) => page.prefer({ ...preferences, colours })}
      />
      <ChoiceRow
        label="Notes"
        choice="ipa-notes"
        keys={PASSES}
        value={pass}
        name={(each) => (each === 'all' ? 'All' : NOTE_KIND_LABEL[each])}
        style={(each) => KIND_STYLES[each] ?? {}}
        onChoose={(each) => page.showNotes(each)}
      />
      {lens === 'reflect' && (
        <EarlierChoice
          choice="ipa-earlier"
          preferences={preferences}
          onChange={(changed) => page.prefer(changed)}
        />
      )}
      <ReadingTypographyRows {...typography} />
      <MenuDivider />
      <ListenChoice
        choice="ipa-listen"
        preferences={preferences}
        hasSound={hasSound}
        onChange={(changed) => page.prefer(changed)}
      />
      {!isFocused && (
        <>
          <MenuDivider />
          <HeaderChoice stays={keepsHeader} onChange={(stays) => desk.keepHeader(stays)} />
        </>
      )}
    </ViewMenu>
  )
}
