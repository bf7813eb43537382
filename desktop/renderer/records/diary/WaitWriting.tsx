/*
 * Shows either the composer, a line with an offer or a confirmation, or nothing. Saving closes the
 * composer and turns the line into a confirmation, while closing it only hides it. A draft that is
 * still there changes the button to carrying on.
 */
import { useState } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { useProject } from '../../study/useStored'
import { hasWaitDraft, WaitComposer } from './WaitComposer'
import styles from './WaitWriting.module.css'

interface WaitWritingProps {
  projectId: string
  /** Another one starts this afresh: make it the key. */
  interviewId: string
  interviewName: string
  /** For as long as it is being transcribed. */
  isWaiting: boolean
}

/** Offers to write about an interview while it is being transcribed. */
export function WaitWriting({ isWaiting, ...about }: WaitWritingProps) {
  const { projectId, interviewId } = about
  const project = useProject(projectId).value
  // Doesn't depend on `isWaiting`: a composer that is open stays open when the transcription ends,
  // so nobody is interrupted in the middle of a sentence.
  const [isOpen, setOpen] = useState(false)
  const [isKept, setKept] = useState(false)
  const steady = useSteadyFocus<HTMLDivElement>()
  const hasDraft = hasWaitDraft(projectId, interviewId)

  function open() {
    // Otherwise closing the composer later without saving would again say that it was kept.
    setKept(false)
    setOpen(true)
  }

  return (
    <div {...steady} className={styles.offer}>
      {isOpen && (
        <WaitComposer
          {...about}
          project={project}
          focusOnOpen
          onSaved={() => {
            setOpen(false)
            // Keeps the line on screen after the waiting is over; the button then stays only if
            // there is a draft.
            setKept(true)
          }}
          onClose={() => setOpen(false)}
        />
      )}
      {!isOpen && (isWaiting || isKept) && (
        <div className={styles.line}>
          <p role={isKept ? 'status' : undefined}>
            {isKept
              ? 'Kept in your diary.'
              : 'While you wait, you could write about the interview.'}
          </p>
          {(isWaiting || hasDraft) && (
            <button type="button" className={buttons.button} onClick={open}>
              {(hasDraft && 'Carry on writing') || (isKept ? 'Write more' : 'Write about it')}
            </button>
          )}
        </div>
      )}
    </div>
  )
}
