import { type ReactNode, useId, useLayoutEffect, useMemo, useRef, useState } from 'react'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { WorkspaceAudio } from '../audio/WorkspaceAudio'
import { Failure } from '../frame/controls/Failure'
import { FloatingNotice } from './FloatingNotice'
import { FocusStrip } from './FocusStrip'
import { ReflectionBar } from './reflection/ReflectionBar'
import type { ReflectionContext } from './reflection/ReflectionContext'
import { type StudioMessages, StudioMessagesContext } from './StudioMessages'
import { WorkspaceFrame, type WorkspaceFrameProps } from './WorkspaceFrame'
import styles from './WorkspaceShell.module.css'

interface WorkspaceShellProps extends WorkspaceFrameProps, StudioMessages {
  project: ProjectDetail
  /** The studio plays recordings itself; else what plays stays in reach here. */
  playsItself?: boolean
  ariaLabel: string
  /** Titles under the resting pointer stay as they are, instead of becoming names. */
  keepsTitles?: boolean
  className?: string
  /** The researcher has read on into the text: the frame folds away. */
  focus?: boolean
  /** What the strip shows that is left of it. */
  focusSummary?: ReactNode
  /** The text has the whole window: no frame at all. */
  hidesFrame?: boolean
  /** What a reflection would be about; else the analysis as a whole. */
  reflect?: ReflectionContext
  /** The work. A part marked `data-fills` takes the height that is left, and scrolls by itself. */
  children: ReactNode
}

/** The frame of every studio, around the work. */
export function WorkspaceShell(props: WorkspaceShellProps) {
  const { project, title, focus = false, phasesInHeader, hidesFrame } = props
  const frameId = useId()
  const [peek, setPeek] = useState(false)
  const work = useFocusInPhase(props.current)
  if (peek && !focus) setPeek(false)

  return (
    <section
      data-studio=""
      data-keeps-titles={props.keepsTitles || undefined}
      aria-label={props.ariaLabel}
      className={`${styles.shell} ${props.className ?? ''}`}
    >
      <div className={styles.around}>
        {focus && (
          <FocusStrip
            {...props}
            projectId={project.id}
            crumb={phasesInHeader ? project.title : `${project.title} › ${title}`}
            summary={props.focusSummary}
            frameId={frameId}
            peek={peek}
            onPeek={() => setPeek(!peek)}
          />
        )}
        {!hidesFrame && <WorkspaceFrame {...props} id={frameId} folded={focus && !peek} />}
        <Messages {...props} />
        {props.notice && (
          <FloatingNotice
            key={props.notice}
            text={props.notice}
            action={props.noticeAction}
            onDismiss={props.onDismissNotice}
          />
        )}
      </div>
      <StudioMessagesContext value={useMessages(props)}>
        <div ref={work} tabIndex={-1} className={styles.work}>
          {props.children}
        </div>
      </StudioMessagesContext>
      <ReflectionBar
        projectId={project.id}
        context={props.reflect ?? wholeAnalysis(props.current)}
        phase={props.phases.find(({ id }) => id === props.current)?.label}
      />
    </section>
  )
}

/** The same object until one of them changes, as React would look for its readers in every line of an interview. */
function useMessages(props: WorkspaceShellProps) {
  const { status, onRetry, error, notice, noticeAction, onDismissNotice } = props
  return useMemo(
    () => ({ status, onRetry, error, notice, noticeAction, onDismissNotice }),
    [status, onRetry, error, notice, noticeAction, onDismissNotice],
  )
}

/** A control that leads to another phase may go with its own one. The keyboard then goes on in the new one. */
function useFocusInPhase(phase: string) {
  const work = useRef<HTMLDivElement>(null)
  const shown = useRef(phase)
  useLayoutEffect(() => {
    if (shown.current === phase) return
    shown.current = phase
    if (document.activeElement === document.body) work.current?.focus({ preventScroll: true })
  }, [phase])
  return work
}

const wholeAnalysis = (phase: string): ReflectionContext => ({
  key: `workspace:${phase}`,
  title: 'Reflecting on my analysis',
  transcript_id: '',
  links: [],
})

/** What plays, and what went wrong, between the studio's frame and the work. */
function Messages({ project, playsItself, error }: WorkspaceShellProps) {
  return (
    <div className={styles.messages}>
      {!playsItself && <WorkspaceAudio project={project} />}
      <Failure error={error} />
    </div>
  )
}
