/*
 * Shows the latest diary entries on a subject, and beside a theme also the button that deletes it.
 * ReflectionsOn leaves the choice of entries to its caller, so it serves whole interviews as well
 * as themes. The delete button appears only when the theme has a stored personal or group theme
 * behind it.
 */
import { byText } from '../../../shared/plain/byText'
import type { DiaryEntry } from '../../../shared/records/diary'
import buttons from '../../frame/controls/buttons.module.css'
import { useDiary } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import { DiaryLinks, isOn } from './DiaryLinks'
import styles from './Reflections.module.css'
import type { ThemeParts } from './ThemeCounts'
import { removeOpenTheme } from './themeEdits'

const MOST = 5

interface ReflectionsOnProps {
  desk: StudioDesk
  /** What it is called. */
  subject: string
  /**
   * Decides by entry: an interview compares transcript ids, a theme uses isOn.
   */
  belongs: (entry: DiaryEntry) => boolean
}

/** What was last reflected on something of the analysis. */
export function ReflectionsOn({ desk, subject, belongs }: ReflectionsOnProps) {
  // Filtering comes first, or entries on other subjects would use up the five places. It also
  // makes a new array, so sorting leaves the stored diary alone. Of eight that belong, the five
  // last updated remain, newest first.
  const entries = (useDiary(desk.project.id).value ?? [])
    .filter(belongs)
    .sort(byText(({ updated_at }) => updated_at))
    .reverse()
    .slice(0, MOST)
  return (
    <>
      <h2>Reflections</h2>
      <p className={styles.about}>
        Reflections linked to “{subject}”. Add one from the bar at the window’s right edge.
      </p>
      <DiaryLinks desk={desk} entries={entries} longest={140} />
    </>
  )
}

/** Beside the page of a theme. */
export const Reflections = ({ desk, theme }: ThemeParts) => (
  <>
    <ReflectionsOn desk={desk} subject={theme.name} belongs={isOn(theme)} />
    {(theme.pet ?? theme.get) && (
      <div className={styles.delete}>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => void removeOpenTheme(desk, theme)}
        >
          {theme.kind === 'pet' ? 'Delete personal theme' : 'Delete group theme'}
        </button>
      </div>
    )}
  </>
)
