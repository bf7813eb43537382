import { useCallback, useEffect, useRef, useState } from 'react'
import { Link } from 'react-router'
import type { ProjectListItem } from '../../../shared/study/projectRecords'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Mascot } from '../../frame/motion/Mascot'
import { useMagnetic } from '../../frame/motion/useMagnetic'
import { Page } from '../../frame/Page'
import { useProjectChanges } from '../../frame/projectChanges'
import { RecentProjects } from './RecentProjects'
import { Starters } from './Starters'
import { TypedHeadline } from './TypedHeadline'
import styles from './Welcome.module.css'
import { WelcomeFooter } from './WelcomeFooter'

const RECENT_LIMIT = 5

/** Where the application opens. */
export function Welcome() {
  const [projects, reload] = useProjects()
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
        {projects && recent && returning && (
          <RecentProjects projects={projects} recent={recent} reload={reload} />
        )}
        {recent && !returning && <Starters />}
      </section>
      <WelcomeFooter />
    </Page>
  )
}

/** Every study, or none yet when they can't be read; what is shown stays when it can't be read again. */
function useProjects() {
  const [projects, setProjects] = useState<ProjectListItem[]>()
  const reload = useCallback(
    () => api.project.list().then(setProjects, () => setProjects((now) => now ?? [])),
    [],
  )
  useEffect(() => {
    reload()
  }, [reload])
  useProjectChanges(reload)
  return [projects, reload] as const
}
