import type { FindingsSection } from '../../../shared/analytic/analyticState'
import fields from '../../frame/controls/fields.module.css'
import { LazyFold } from '../../frame/controls/LazyFold'
import styles from './DrawnOn.module.css'

/** The history label for linking one, by the list of the section that it goes to. */
const LABELS = {
  categoryIds: 'Link a category to a findings section',
  relationIds: 'Link a relationship to a findings section',
  comparisonIds: 'Link a comparison to a findings section',
  accountIds: 'Link an account to a findings section',
  episodeIds: 'Link an episode to a findings section',
} as const

export interface FindingsSource {
  list: keyof typeof LABELS
  id: string
  name: string
  /** It belongs to the one before it. */
  isPart?: boolean
}

interface DrawnOnProps {
  section: FindingsSection
  sources: readonly FindingsSource[]
  title: string
  none: string
  onChange: (change: (section: FindingsSection) => Partial<FindingsSection>, label: string) => void
}

/** What a findings section draws on beside its quotations. */
export const DrawnOn = ({ section, sources, title, none, onChange }: DrawnOnProps) => (
  <LazyFold title={title}>
    {() => (
      <div className={styles.sources}>
        {sources.map(({ list, id, name, isPart }) => (
          <label key={`${list} ${id}`} className={fields.choice} data-part={isPart || undefined}>
            <input
              type="checkbox"
              checked={section[list]?.includes(id) ?? false}
              onChange={({ target: { checked } }) =>
                onChange(({ [list]: linked = [] }) => {
                  const others = linked.filter((other) => other !== id)
                  return { [list]: checked ? [...others, id] : others }
                }, LABELS[list])
              }
            />
            <span>{name}</span>
          </label>
        ))}
        {sources.length === 0 && <p className={fields.hint}>{none}</p>}
      </div>
    )}
  </LazyFold>
)
