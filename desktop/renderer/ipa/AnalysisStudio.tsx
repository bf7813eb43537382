import { useCallback, useEffect, useInsertionEffect, useState } from 'react'
import { useNavigate, useSearchParams } from 'react-router'
import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { friendlyError } from '../frame/errorWords'
import type { SaveState } from '../frame/saving/createSaveQueue'
import { errorOfProject, flushProject } from '../frame/saving/unsavedWork'
import { useStudySaveState } from '../frame/saving/useSaveState'
import { editTranscript, STANDARD_TOOLS } from '../studio/standardTools'
import { useUndoKeys } from '../studio/useUndoKeys'
import { WorkspaceShell } from '../studio/WorkspaceShell'
import styles from './AnalysisStudio.module.css'
import { goToPhase, type PhaseId, phaseOf, phasesOf } from './phases'
import { reflectingOn } from './reflectingOn'
import { retrySaves, runHistory } from './runHistory'
import { StudioBar } from './StudioBar'
import { StudioBody } from './StudioBody'
import { StudioDesk, useDesk } from './StudioDesk'
import { isFolded, selectionIn, showsThemes } from './StudioState'
import { goOnWriting } from './themes/themeEdits'
import { useCase } from './useCase'
import { useInterview } from './useInterview'
import { useUnread } from './useUnread'
import { ViewSwitches } from './ViewSwitches'

/** Where a study of interpretative phenomenological analysis, of general coding or of a method of its own is analysed. */
export function AnalysisStudio({ project }: { project: ProjectDetail }) {
  const desk = useStudioDesk(project)
  const { showIpa } = desk
  const state = useDesk(desk, (all) => all)
  const { selection, error } = state
  const { caseId, isOwnPet } = useCase(desk)
  const phase = phaseOf(state, isOwnPet)
  const reading = useInterview(project, selection?.kind === 'transcript' ? selection.id : '')
  useInsertionEffect(() => {
    desk.open = reading.open
  })
  const unread = useUnread(project.id, showsThemes(selection))
  const status = useStudySaveState(project.id)
  const unsaved = useUnsavedReason(project.id, status)
  const read = desk.hasPage && state.viewMode === 'read' ? reading.open?.meta : undefined
  const navigate = useNavigate()
  const undo = () => void runHistory(desk, 'undo')
  const redo = () => void runHistory(desk, 'redo')
  useUndoKeys(undo, redo)

  async function retry() {
    await retrySaves(desk)
    // Corrections that couldn't be saved were in the way of the interview too.
    if (reading.error) await reading.reload()
  }

  function go(id: string) {
    const screen = goToPhase(desk, id as PhaseId, caseId)
    if (screen) navigate(`/projects/${project.id}/${screen}`)
  }
  // The header of the text has all tools then, and folds too.
  const isReading = phase === 'read' && isFolded(state)
  const parts = { desk, phase, caseId, reading }
  return (
    <WorkspaceShell
      project={project}
      keepsTitles={showIpa}
      playsItself={project.method_type === 'ipa'}
      ariaLabel={showIpa ? 'IPA workspace' : 'Coding workspace'}
      title={METHOD_TYPE_LABELS[project.method_type]}
      status={status}
      onRetry={retry}
      onUndo={undo}
      onRedo={redo}
      phases={phasesOf(showIpa, caseId)}
      current={phase}
      onPhase={go}
      phaseEnd={showIpa ? <ViewSwitches {...parts} /> : !isReading && <PhaseTools desk={desk} />}
      bar={showIpa && phase && <StudioBar {...parts} />}
      tools={[
        ...STANDARD_TOOLS(project.id),
        ...(read ? [editTranscript(project.id, read.id)] : []),
      ]}
      reflect={reflectingOn(parts)}
      focus={isReading}
      error={error || reading.error || unread || unsaved}
    >
      <StudioBody {...parts} />
    </WorkspaceShell>
  )
}

/**
 * Why words of the study can't be saved, until they are: whoever types on has them tried again after each pause, and the
 * text would move every time that this came or went.
 */
function useUnsavedReason(projectId: string, status: SaveState): string {
  const [kept, keep] = useState('')
  let reason = status === 'saving' ? kept : ''
  if (status === 'error') reason = friendlyError(errorOfProject(projectId))
  if (reason !== kept) keep(reason)
  return reason
}

/** General coding has the tools of its table here while the window is low. */
function PhaseTools({ desk }: { desk: StudioDesk }) {
  const keep = useCallback((phaseTools: HTMLElement | null) => desk.set({ phaseTools }), [desk])
  return <div ref={keep} data-gives-way="" className={styles.phaseTools} />
}

/** The visit, from its first drawing to its last. */
function useStudioDesk(project: ProjectDetail): StudioDesk {
  const [query] = useSearchParams()
  const [desk] = useState(() => new StudioDesk(project, selectionIn(query)))
  const selection = useDesk(desk, (state) => state.selection)
  // Before any other effect, so that all of them find the latest.
  useInsertionEffect(() => {
    desk.project = project
  })
  useEffect(() => {
    const addressed = selectionIn(query)
    // There it is gone on with.
    if (query.has('begun')) desk.showView('read')
    if (addressed) desk.select(addressed)
  }, [desk, query])
  const hasInterviews = project.transcripts.length > 0
  useEffect(() => {
    if (!selection && hasInterviews) desk.select(undefined)
  }, [desk, selection, hasInterviews])
  useEffect(() => void goOnWriting(desk).catch(desk.fail), [desk])
  useEffect(() => () => void flushProject(desk.project.id).catch(() => undefined), [desk])
  return desk
}
