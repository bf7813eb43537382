import { Link, useParams } from 'react-router'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { Notice } from '../frame/controls/Notice'
import section from '../frame/controls/Section.module.css'
import { Waiting } from '../frame/controls/Waiting'
import { Page } from '../frame/Page'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { useDoneMarks } from '../interviews/doneMarks'
import { interviewToResume } from '../interviews/interviewToResume'
import { ListError } from '../interviews/ListError'
import { ParticipantsPanel } from '../interviews/ParticipantsPanel'
import { useImportRecording } from '../interviews/useImportRecording'
import { useListError } from '../interviews/useListError'
import { BackupNotice } from '../projects/BackupNotice'
import { clothColours } from '../projects/covers/coverParts'
import { useStudyCover } from '../projects/covers/useStudyCover'
import { useBackup } from '../projects/useBackup'
import { SupervisionLine } from '../records/supervision/SupervisionLine'
import { loadStudioSession } from '../studio/studioSession'
import { ReadState } from '../study/ReadState'
import { useDiary, usePassageCounts, useProject } from '../study/useStored'
import styles from './Dashboard.module.css'
import { DashboardHeader } from './DashboardHeader'
import { LatestReflection } from './LatestReflection'
import { LedgerLine } from './LedgerLine'
import { ProjectTodo } from './ProjectTodo'
import { ResumeCard } from './ResumeCard'
import { StudyAtAGlance } from './StudyAtAGlance'
import { suggestedSteps } from './suggestedSteps'
import { useOverviewRead } from './useOverviewRead'
import { useOverviewSummary } from './useOverviewSummary'
import { useProjectActions } from './useProjectActions'
import { useReflections } from './useReflections'
import { useRunningJob } from './useRunningJob'

/** The page a project opens on. Another project starts it afresh. */
export function Dashboard() {
  const { projectId = '' } = useParams()
  return <Opening key={projectId} projectId={projectId} />
}

function Opening({ projectId }: { projectId: string }) {
  const study = useProject(projectId)
  return study.value ? (
    <Overview project={study.value} />
  ) : (
    <Page wide>
      <ReadState of={[study]} waiting="Opening project…" />
    </Page>
  )
}

function Overview({ project }: { project: ProjectDetailForScreens }) {
  const { id: projectId, transcripts } = project
  const study = useProject(projectId)
  const passages = usePassageCounts(projectId).value
  const { isRead, damaged } = useOverviewRead(projectId)
  const summary = useOverviewSummary(project)
  const reflections = useReflections(projectId)
  const { error, setError, change } = useListError()
  const adding = useImportRecording(projectId, setError)
  const backup = useBackup(projectId, setError)
  const actions = useProjectActions(study.reload, setError)
  const cover = useStudyCover(projectId)
  const steady = useSteadyFocus<HTMLDivElement>()
  useDoneMarks()

  const spine = cover && clothColours(cover.id)
  const interview = interviewToResume(loadStudioSession(projectId).caseId, transcripts)
  return (
    <Page wide>
      <DashboardHeader
        project={project}
        cover={cover}
        actions={actions}
        onBackup={backup.isSaving ? undefined : backup.save}
      />
      <div {...steady} className={section.sections}>
        <ReadState of={[study]} waiting="Opening project…" />
        {damaged.length > 0 && <ReadState of={damaged} waiting="" />}
        {error.text && <ListError key={error.count} text={error.text} />}
        {backup.isSaving && <Waiting>Saving a backup. You can keep working meanwhile.</Waiting>}
        {actions.isCopying && (
          <Waiting>Duplicating this project. You can keep working meanwhile.</Waiting>
        )}
        {backup.path && (
          <BackupNotice
            path={backup.path}
            lacking={backup.lacking}
            onDismiss={backup.dismiss}
            onError={setError}
          />
        )}
        {transcripts.some(({ lost_names }) => lost_names) && (
          <Notice tone="warn">
            Names that were replaced before are no longer on the list. Backups never hold it.{' '}
            <Link to={`/projects/${projectId}/pseudonyms`}>Add the names again</Link>
          </Notice>
        )}
        {isRead ? (
          <>
            <div className={styles.standing}>
              <ResumeCard
                project={project}
                interview={interview}
                analysed={interview !== undefined && (passages?.[interview.id] ?? 0) > 0}
                themeNames={summary?.themeNames}
                adding={adding}
                spine={spine}
              />
              <LedgerLine project={project} summary={summary} reflections={reflections?.length} />
              <SupervisionLine projectId={projectId} />
            </div>
            <StudyAtAGlance projectId={projectId} />
            <div className={styles.columns}>
              <ParticipantsPanel
                project={project}
                currentId={interview?.id}
                spine={spine}
                change={change}
                adding={adding}
                onError={setError}
              />
              <NextAndLatest project={project} passages={passages} reflections={reflections} />
            </div>
          </>
        ) : (
          <Waiting>Opening project…</Waiting>
        )}
      </div>
    </Page>
  )
}

interface NextAndLatestProps {
  project: ProjectDetailForScreens
  passages: Record<string, number> | undefined
  reflections: ReturnType<typeof useReflections>
}

function NextAndLatest({ project, passages, reflections }: NextAndLatestProps) {
  const diary = useDiary(project.id)
  const isTranscribing = useRunningJob(project.id)?.kind === 'transcribe'
  const isReflectionDue = reflections?.length === 0 && !isTranscribing
  return (
    <div className={styles.side}>
      <ProjectTodo
        projectId={project.id}
        suggested={passages ? suggestedSteps(project, passages, isReflectionDue) : []}
      />
      <LatestReflection
        entry={reflections?.[0]}
        base={`/projects/${project.id}`}
        offersAdding={!isTranscribing}
        isUnread={diary.error !== undefined}
      />
    </div>
  )
}
