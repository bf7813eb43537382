import { useState } from 'react'
import { WorkspaceBarEnd } from '../studio/WorkspaceBar'
import { useStudyContext } from '../study/useStored'
import styles from './ReflexiveBar.module.css'

interface ReflexiveBarProps {
  projectId: string
  /** Given what stands at the bar's end, for the present stage to fill. */
  end: (element: HTMLElement | null) => void
}

/** Keeps the research question in sight above the work. A long one opens to be read whole. */
export function ReflexiveBar({ projectId, end }: ReflexiveBarProps) {
  const question = useStudyContext(projectId).value?.research_question.trim()
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      {question && (
        <button
          type="button"
          aria-expanded={isOpen}
          className={styles.question}
          onClick={() => setOpen(!isOpen)}
        >
          <span className={styles.label}>Research question</span>
          <span className={styles.words}>{question}</span>
        </button>
      )}
      <WorkspaceBarEnd>
        <div ref={end} className={styles.tools} />
      </WorkspaceBarEnd>
    </>
  )
}
