import type { ReactNode } from 'react'
import { Link } from 'react-router'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { HistoryButtons, type HistoryProps } from './HistoryButtons'
import { PhaseNavigation, type PhasesProps } from './PhaseNavigation'
import { SaveStatus, type SaveStatusProps } from './SaveStatus'
import type { Tool } from './standardTools'
import { ToolsMenu } from './ToolsMenu'
import styles from './WorkspaceFrame.module.css'

export interface WorkspaceFrameProps extends PhasesProps, HistoryProps, SaveStatusProps {
  project: ProjectMeta
  /** Of the studio. */
  title: string
  tools?: readonly Tool[]
  /** Shares the row of the phases, also while it is empty. */
  phaseEnd?: ReactNode
  /** A row of its own under the phases. */
  bar?: ReactNode
}

interface FoldingProps {
  id: string
  folded: boolean
}

/** Where one is in a study, and what can be done there whatever the work. */
export function WorkspaceFrame(props: WorkspaceFrameProps & FoldingProps) {
  const { id, folded, phasesInHeader, phaseEnd, bar } = props
  return (
    <div id={id} className={styles.frame} data-quick={phasesInHeader} inert={folded}>
      <div className={styles.rows}>
        <header className={styles.header}>
          <Crumbs {...props} />
          {phasesInHeader && <PhaseNavigation {...props} />}
          <FrameCluster {...props} />
        </header>
        {!phasesInHeader && (
          <div className={styles.phases}>
            <PhaseNavigation {...props} />
            {phaseEnd !== undefined && (
              <div data-phase-end="" className={styles.phaseEnd}>
                {phaseEnd}
              </div>
            )}
          </div>
        )}
        {bar && (
          <div data-shell-bar="" className={styles.bar}>
            {bar}
          </div>
        )}
      </div>
    </div>
  )
}

const Crumbs = ({ project, title, phasesInHeader }: WorkspaceFrameProps) =>
  phasesInHeader ? (
    <h1 title={project.title} className={styles.title}>
      {project.title}
    </h1>
  ) : (
    <div className={styles.crumbs}>
      <Link to={`/projects/${project.id}`} title={project.title}>
        {project.title}
      </Link>
      <span aria-hidden="true">›</span>
      <h1 title={title} className={styles.title}>
        {title}
      </h1>
    </div>
  )

function FrameCluster(props: WorkspaceFrameProps & FoldingProps) {
  const { project, tools = [], folded } = props
  return (
    <div data-frame-cluster="" className={styles.cluster}>
      <SaveStatus {...props} />
      <HistoryButtons {...props} projectId={project.id} />
      {tools.length > 0 && <ToolsMenu tools={tools} folded={folded} />}
    </div>
  )
}
