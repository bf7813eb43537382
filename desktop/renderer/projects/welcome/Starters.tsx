import { Link } from 'react-router'
import { Icon } from '../../frame/controls/Icon'
import type { NewProjectMethod } from '../newProjectMethods'
import styles from './Starters.module.css'
import { Steps } from './Steps'

const STARTERS: [method: NewProjectMethod, title: string, path: string[]][] = [
  [
    'ipa',
    'Interpretative Phenomenological Analysis',
    ['Read and annotate', 'Personal themes', 'Group themes', 'Write and export'],
  ],
  [
    'reflexive_ta',
    'Reflexive thematic analysis',
    ['Familiarise', 'Code', 'Develop themes', 'Review', 'Write and export'],
  ],
  [
    'framework',
    'Framework analysis',
    ['Read and code', 'Analytical framework', 'Chart cases', 'Write and export'],
  ],
  [
    'general',
    'General qualitative analysis',
    ['Read and code', 'Develop themes', 'Write and export'],
  ],
]

/** Ways to begin, for someone who has no study yet. */
export const Starters = () => (
  <ul className={styles.starters}>
    {STARTERS.map(([method, title, path]) => (
      <li key={method}>
        <Link to={`/projects/new?method=${method}`} className={styles.starter}>
          <span className={styles.title}>{title}</span>
          <Steps names={path} />
          <Icon name="chevronRight" />
        </Link>
      </li>
    ))}
  </ul>
)
