import { memo } from 'react'
import { useParams } from 'react-router'
import text from '../frame/controls/text.module.css'
import { Page } from '../frame/Page'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { useDoneMarks } from '../interviews/doneMarks'
import { interviewToResume } from '../interviews/interviewToResume'
import { ListError } from '../interviews/ListError'
import { ParticipantsPanel } from '../interviews/ParticipantsPanel'
import { runningJobs } from '../interviews/runningJobs'
import { useImportRecording } from '../interviews/useImportRecording'
import { useInterviews } from '../interviews/useInterviews'
import { useJobs } from '../jobs/useJobs'
import { loadStudioSession } from '../studio/studioSession'
import { BackupNotice } from './BackupNotice'
import { clothColours } from './covers/coverParts'
import { useStudyCover } from './covers/useStudyCover'
import styles from './Dashboard.module.css'
import { DashboardHeader } from './DashboardHeader'
import { useBackup } from './useBackup'

/** The page a project opens on. Another project starts it afresh. */
export function Dashboard() {
  const { projectId = '' } = useParams()
  const { jobs } = useJobs()
  return (
    <Overview key={projectId} projectId={projectId} runningJobs={runningJobs(jobs, projectId)} />
  )
}

interface OverviewProps {
  projectId: string
  runningJobs: string
}

/** Not drawn again for each line of a job's progress. */
const Overview = memo(function Overview({ projectId, runningJobs }: OverviewProps) {
  const study = useInterviews(projectId, runningJobs)
  const { project, error, setError } = study
  const adding = useImportRecording(projectId, setError)
  const backup = useBackup(projectId, setError)
  const cover = useStudyCover(projectId, project?.cover_id ?? '')
  const steady = useSteadyFocus<HTMLDivElement>()
  useDoneMarks()
  const notice = error.text && <ListError key={error.count} text={error.text} />

  if (!project) {
    return (
      <Page wide>
        {notice || (
          <p role="status" className={text.waiting}>
            Opening project…
          </p>
        )}
      </Page>
    )
  }
  const { caseId } = loadStudioSession(projectId)
  return (
    <Page wide>
      <DashboardHeader
        project={project}
        cover={cover}
        onBackup={backup.isSaving ? undefined : backup.save}
      />
      <div {...steady} className={styles.sections}>
        {notice}
        {backup.isSaving && (
          <p role="status" className={text.waiting}>
            Saving a backup. You can keep working meanwhile.
          </p>
        )}
        {backup.path && <BackupNotice path={backup.path} onDismiss={backup.dismiss} />}
        <ParticipantsPanel
          project={project}
          currentId={interviewToResume(caseId, project.transcripts)?.id}
          spine={cover && clothColours(cover.id)}
          study={study}
          adding={adding}
          onError={setError}
        />
      </div>
    </Page>
  )
})
