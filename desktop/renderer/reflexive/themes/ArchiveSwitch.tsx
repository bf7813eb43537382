import { ArchivedBox } from '../../studio/ArchivedBox'
import { useShowsArchived, useThemeDesk, useThemes } from './ThemeDesk'

/** Turns the lists of themes over to those that are archived, and takes the first of them in hand. */
export function ArchiveSwitch() {
  const desk = useThemeDesk()
  const themes = useThemes()
  const showsArchived = useShowsArchived()
  function showArchived(showsArchived: boolean) {
    desk.select(themes.find(({ archived = false }) => archived === showsArchived)?.id ?? '')
    desk.set({ showsArchived })
  }
  const hasArchived = themes.some(({ archived }) => archived)
  return <ArchivedBox label="Archived themes" list={{ hasArchived, showsArchived, showArchived }} />
}
