/*
 * Puts together the page of one project, whose id comes from the address. The study is read first,
 * and until it is there the page holds nothing but the notice about the reading and any error.
 * After that the header and the sections share the one project, and the list, the import and the
 * backup all report their errors through the same `setError`, so they appear in one place.
 */
import { useParams } from 'react-router'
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
import { SupervisionLine } from '../records/supervision/SupervisionLine'
import { loadStudioSession } from '../studio/studioSession'
import { ReadState } from '../study/ReadState'
import { useProject } from '../study/useStored'
import { BackupNotice } from './BackupNotice'
import { clothColours } from './covers/coverParts'
import { useStudyCover } from './covers/useStudyCover'
import { DashboardHeader } from './DashboardHeader'
import { useBackup } from './useBackup'

/** The page a project opens on. Another project starts it afresh. */
export function Dashboard() {
  const { projectId = '' } = useParams()
  // React keeps state for as long as the key is the same. Without it, an error of one study would
  // still stand above the next.
  return <Overview key={projectId} projectId={projectId} />
}

function Overview({ projectId }: { projectId: string }) {
  const study = useProject(projectId)
  const { error, setError, change } = useListError()
  const adding = useImportRecording(projectId, setError)
  const backup = useBackup(projectId, setError)
  const cover = useStudyCover(projectId)
  const steady = useSteadyFocus<HTMLDivElement>()
  useDoneMarks()
  // Used in one of two places: alone while there is no study, and above the sections afterwards. A
  // new count mounts the error afresh even when its text is the same.
  const notice = (
    <>
      <ReadState of={[study]} waiting="Opening project…" />
      {error.text && <ListError key={error.count} text={error.text} />}
    </>
  )

  const project = study.value
  // All hooks stand above this return, since React needs them in the same order at each render.
  if (!project) return <Page wide>{notice}</Page>
  // Only a hint at where work went on: the interview is looked for among the transcripts, and
  // there may be none to mark.
  const { caseId } = loadStudioSession(projectId)
  return (
    <Page wide>
      <DashboardHeader
        project={project}
        cover={cover}
        onBackup={backup.isSaving ? undefined : backup.save}
      />
      <div {...steady} className={section.sections}>
        {notice}
        {backup.isSaving && <Waiting>Saving a backup. You can keep working meanwhile.</Waiting>}
        {backup.path && <BackupNotice path={backup.path} onDismiss={backup.dismiss} />}
        <SupervisionLine projectId={projectId} />
        <ParticipantsPanel
          project={project}
          currentId={interviewToResume(caseId, project.transcripts)?.id}
          spine={cover && clothColours(cover.id)}
          change={change}
          adding={adding}
          onError={setError}
        />
      </div>
    </Page>
  )
}
