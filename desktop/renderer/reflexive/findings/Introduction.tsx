import fields from '../../frame/controls/fields.module.css'
import { useDraft } from '../../studio/useWorkspace'
import { GrowingField } from '../GrowingField'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './Manuscript.module.css'
import prose from './ProseField.module.css'

/** What the account begins with, before any theme. */
export function Introduction({ hasThemes }: { hasThemes: boolean }) {
  const { road } = useThemeDesk()
  return (
    <section aria-label="Findings introduction" className={styles.page}>
      <div className={styles.sheet}>
        <h2>Introduction</h2>
        <GrowingField
          label="Findings introduction"
          hidesLabel
          rows={3}
          placeholder="Set the scene for your interpretative account."
          className={prose.prose}
          value={useDraft(road.controller, ({ introduction }) => introduction)}
          change={(introduction) =>
            road.edit((state) => ({ ...state, introduction }), {
              label: 'Write findings introduction',
            })
          }
        />
        {!hasThemes && (
          <p className={fields.hint}>
            Include a theme in findings in Review themes to write about it here.
          </p>
        )}
      </div>
    </section>
  )
}
