import { countOf } from '../../../shared/plain/countOf'
import { THEME_STATUS_LABELS } from '../../../shared/reflexive/themes'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { NewThemeButton } from '../themes/ThemePane'
import { STATUSES } from '../themes/ThemeStatus'
import type { MapContent } from './MapContent'
import styles from './MapContext.module.css'

const NO_CODES: readonly string[] = []

/** How much is on the map, and the way to more. */
export const MapContext = ({ content: { themes, codes } }: { content: MapContent }) => (
  <div className={styles.context}>
    <span className={text.quiet}>
      {countOf(themes.length, 'theme')} · {countOf(codes.length, 'code')}
    </span>
    <NewThemeButton className={buttons.primary} codeIds={NO_CODES}>
      <Icon name="plus" />
      New theme
    </NewThemeButton>
  </div>
)

/** What the edge of a card says. */
export const StatusKey = () => (
  <ul aria-label="How a theme is drawn" className={styles.key}>
    {STATUSES.map((status) => (
      <li key={status}>
        <i data-status={status} className={styles.swatch} />
        {THEME_STATUS_LABELS[status]}
      </li>
    ))}
  </ul>
)
