import { useMemo, useState } from 'react'
import type { ProjectListItem } from '../../../shared/study/projectRecords'
import { api } from '../../frame/api'
import { storeOrAsk } from '../../frame/dialogs/textPrompt'
import { useProjects } from '../../study/useStored'
import { coverFinder } from '../covers/projectCovers'
import styles from './RecentProjects.module.css'
import { RecentRow } from './RecentRow'

interface RecentProjectsProps {
  /** All of them: a study's cover depends on the others. */
  projects: ProjectListItem[]
  /** The ones to list. */
  recent: ProjectListItem[]
}

/** The studies worked on last; the first is the one to go on with. */
export function RecentProjects({ projects, recent }: RecentProjectsProps) {
  const [renaming, setRenaming] = useState('')
  const { reload } = useProjects()
  const coverOf = useMemo(() => coverFinder(projects), [projects])

  async function rename(projectId: string, title: string) {
    await storeOrAsk('Project name:', title, (typed) => api.project.rename(projectId, typed))
    await reload()
    // By now it may be another one's turn.
    setRenaming((now) => (now === projectId ? '' : now))
  }

  return (
    <ul className={styles.rows}>
      {recent.map((project, index) => (
        <RecentRow
          key={project.id}
          project={project}
          featured={index === 0}
          worn={coverOf(project.id)}
          renaming={renaming === project.id}
          onRename={() => setRenaming(project.id)}
          onRenamed={(title) => rename(project.id, title)}
          onCancel={() => setRenaming('')}
        />
      ))}
    </ul>
  )
}
