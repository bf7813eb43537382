import { useRef } from 'react'
import { Link } from 'react-router'
import type { ProjectListItem } from '../../../shared/study/projectRecords'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Mascot } from '../../frame/motion/Mascot'
import { useMagnetic } from '../../frame/motion/useMagnetic'
import { Page } from '../../frame/Page'
import { useProjectList } from '../../study/useStored'
import { ExampleOffers } from './ExampleOffers'
import { RecentProjects } from './RecentProjects'
import { Starters } from './Starters'
import { TypedHeadline } from './TypedHeadline'
import styles from './Welcome.module.css'
import { WelcomeFooter } from './WelcomeFooter'

const RECENT_LIMIT = 5

/** Studies that can't be read are no reason to keep the welcome. */
const NONE: ProjectListItem[] = []

/** Where the application opens. */
export function Welcome() {
  const { value, error } = useProjectList()
  const projects = error === undefined ? value : (value ?? NONE)
  const recent = projects
    ?.toSorted((one, other) => other.updated_at.localeCompare(one.updated_at))
    .slice(0, RECENT_LIMIT)
  const returning = Boolean(recent?.length)
  const newProject = useRef<HTMLAnchorElement>(null)
  useMagnetic(newProject, 70, 3)

  return (
    <Page>
      <header className={styles.hero}>
        <div>
          <p className={styles.greeting}>
            {recent && (returning ? 'Good to see you again.' : 'Welcome to Kelpwick.')}
          </p>
          <TypedHeadline />
          <p className={styles.line}>
            Keep transcripts, interpretations and reflexive thinking connected as your analysis
            develops.
          </p>
          <div className={styles.buttons}>
            <Link
              ref={newProject}
              to="/projects/new"
              className={`${buttons.primary} ${styles.leaning}`}
            >
              <Icon name="plus" />
              New project
            </Link>
            <Link to="/projects" className={buttons.button}>
              <Icon name="folder" />
              Open existing project
            </Link>
          </div>
        </div>
        <Mascot />
      </header>
      <ExampleOffers />
      <section className={styles.projects}>
        {recent && (
          <header className={styles.heading}>
            <h2>{returning ? 'Recent projects' : 'Start your first analysis'}</h2>
            <p>
              {returning
                ? 'Pick up where you left off.'
                : 'Nothing here yet: pick an approach and Kelpwick will keep the analysis together as it grows.'}
            </p>
            {returning && (
              <Link to="/projects">
                See all projects
                <Icon name="chevronRight" size={14} />
              </Link>
            )}
          </header>
        )}
        {projects && recent && returning && <RecentProjects projects={projects} recent={recent} />}
        {recent && !returning && <Starters />}
      </section>
      <WelcomeFooter />
    </Page>
  )
}
