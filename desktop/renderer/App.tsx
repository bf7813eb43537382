import { startTransition, use, useEffect, useState } from 'react'
import { HashRouter, Navigate, Outlet, Route, Routes, useParams } from 'react-router'
import { SharedAudioProvider } from './audio/SharedAudioProvider'
import { Waiting } from './frame/controls/Waiting'
import { loadScreen } from './frame/loadScreen'
import { Page } from './frame/Page'
import { areDraftsRead, draftsAreRead } from './frame/saving/Drafts'
import { JobsProvider } from './jobs/JobsProvider'
import { Layout } from './layout/Layout'
import { MethodStudio } from './MethodStudio'
import { Welcome } from './projects/welcome/Welcome'

// Loaded when they are first opened, so that the application starts as fast with thirty screens as with one.
const ProjectDashboard = loadScreen(() => import('./projects/ProjectDashboard'), 'ProjectDashboard')
const Dashboard = loadScreen(() => import('./overview/Dashboard'), 'Dashboard')
const ProjectOverview = loadScreen(() => import('./interviews/ProjectOverview'), 'ProjectOverview')
const NewProject = loadScreen(() => import('./projects/NewProject'), 'NewProject')
const TranscriptionSettings = loadScreen(
  () => import('./jobs/TranscriptionSettings'),
  'TranscriptionSettings',
)
const TranscriptEditor = loadScreen(
  () => import('./transcript/TranscriptEditor'),
  'TranscriptEditor',
)
const PseudonymManager = loadScreen(
  () => import('./pseudonyms/PseudonymManager'),
  'PseudonymManager',
)
const EarlierNotes = loadScreen(() => import('./notes/EarlierNotes'), 'EarlierNotes')
const ReflexiveDiary = loadScreen(() => import('./records/diary/ReflexiveDiary'), 'ReflexiveDiary')
const ExportCentre = loadScreen(() => import('./export/ExportCentre'), 'ExportCentre')
const CodebookScreen = loadScreen(
  () => import('./records/codebook/CodebookScreen'),
  'CodebookScreen',
)
const QuoteBankScreen = loadScreen(
  () => import('./records/quotes/QuoteBankScreen'),
  'QuoteBankScreen',
)
const ThemesScreen = loadScreen(() => import('./records/themes/ThemesScreen'), 'ThemesScreen')
const StudyContextScreen = loadScreen(
  () => import('./records/StudyContextScreen'),
  'StudyContextScreen',
)
const Processing = loadScreen(() => import('./jobs/Processing'), 'Processing')
const Settings = loadScreen(() => import('./settings/Settings'), 'Settings')
const DataPrivacy = loadScreen(() => import('./settings/DataPrivacy'), 'DataPrivacy')
const AppearanceSettings = loadScreen(
  () => import('./settings/AppearanceSettings'),
  'AppearanceSettings',
)
const FocusHarvest = loadScreen(() => import('./focus/FocusHarvest'), 'FocusHarvest')
const HelpScreen = loadScreen(() => import('./help/HelpScreen'), 'HelpScreen')
const YouSettings = loadScreen(() => import('./settings/YouSettings'), 'YouSettings')

/** The page, with the jobs and the player that outlive every screen. */
export const App = () => (
  <HashRouter>
    <JobsProvider>
      <SharedAudioProvider>
        <Screens />
      </SharedAudioProvider>
    </JobsProvider>
  </HashRouter>
)

/** Every address and the screen it shows, inside the shell. */
const Screens = () => (
  <Routes>
    <Route element={<Layout />}>
      <Route index element={<Welcome />} />
      <Route path="projects">
        <Route index element={<ProjectDashboard />} />
        <Route path="new" element={<NewProject />} />
        <Route path=":projectId" element={<StudyScreens />}>
          <Route index element={<Dashboard />} />
          <Route path="transcripts" element={<ProjectOverview />} />
          <Route path="transcribe/:audioFileId" element={<TranscriptionSettings />} />
          <Route path="processing/:jobId" element={<Processing />} />
          <Route path="transcript/:transcriptId" element={<TranscriptEditor />} />
          <Route path="pseudonyms" element={<PseudonymManager />} />
          <Route path="studio" element={<MethodStudio />} />
          <Route path="memos" element={<EarlierNotes />} />
          <Route path="analysis" element={<StudioRedirect />} />
          <Route
            path="codebook"
            element={<MethodStudio initial="themes" fallback={<CodebookScreen />} />}
          />
          <Route path="quotes" element={<QuoteBankScreen />} />
          <Route
            path="themes"
            element={<MethodStudio initial="themes" fallback={<ThemesScreen />} />}
          />
          <Route path="diary" element={<ReflexiveDiary />} />
          <Route path="context" element={<StudyContextScreen />} />
          <Route path="export" element={<ExportCentre />} />
        </Route>
      </Route>
      <Route path="focus" element={<FocusHarvest />} />
      <Route path="help" element={<HelpScreen />} />
      <Route path="settings">
        <Route index element={<Settings />} />
        <Route path="data" element={<DataPrivacy />} />
        <Route path="appearance" element={<AppearanceSettings />} />
        <Route path="you" element={<YouSettings />} />
      </Route>
      <Route path="*" element={<Navigate to="/" replace />} />
    </Route>
  </Routes>
)

function StudyScreens() {
  const { projectId = '' } = useParams()
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => setIsOpen(true), [])
  return <OneStudy key={projectId} projectId={projectId} isAfterStudy={isOpen} />
}

/** Milliseconds for which the screen before stays until a study can open. */
const SOON = 400

const openings = new Map<string, Promise<unknown>>()

/** Done once the study can open, or soon. */
function opening(projectId: string): Promise<unknown> {
  const soon = () => new Promise((resolve) => setTimeout(resolve, SOON))
  const begun = openings.get(projectId) ?? Promise.race([draftsAreRead(projectId), soon()])
  openings.set(projectId, begun)
  return begun
}

/**
 * Each study goes on from what was being written in it. Until that is there, the screen before stays for a moment, but
 * nothing of another study: what is typed would go into that one.
 */
function OneStudy({ projectId, isAfterStudy }: { projectId: string; isAfterStudy: boolean }) {
  const [isWaitedFor] = useState(!isAfterStudy)
  if (isWaitedFor) use(opening(projectId))
  const [isReady, setIsReady] = useState(isWaitedFor && areDraftsRead(projectId))
  useEffect(() => {
    void draftsAreRead(projectId).then(() => startTransition(() => setIsReady(true)))
  }, [projectId])
  if (isReady) return <Outlet />
  return (
    <Page>
      <Waiting isLate={isWaitedFor}>Opening project…</Waiting>
    </Page>
  )
}

/** An older address of the studio. */
function StudioRedirect() {
  const { projectId = '' } = useParams()
  return <Navigate to={`/projects/${projectId}/studio`} replace />
}
