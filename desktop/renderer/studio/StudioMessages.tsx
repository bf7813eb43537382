import { createContext, useContext } from 'react'
import { Failure } from '../frame/controls/Failure'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { type NoticeAction, NoticeContent } from './FloatingNotice'
import { SaveStatus, type SaveStatusProps } from './SaveStatus'
import styles from './StudioMessages.module.css'

/** What a studio has to say while one works in it. */
export interface StudioMessages {
  error?: string
  notice?: string
  noticeAction?: NoticeAction
  onDismissNotice?: () => void
}

export const StudioMessagesContext = createContext<(StudioMessages & SaveStatusProps) | undefined>(
  undefined,
)

/** For work that covers the studio's frame, where all this stands else. */
export function CoveredMessages() {
  const messages = useContext(StudioMessagesContext)
  // A notice goes with the button that was pressed on it.
  const steady = useSteadyFocus<HTMLDivElement>()
  if (!messages) return null
  const { error, notice, noticeAction, onDismissNotice } = messages
  return (
    <div {...steady} className={styles.covered}>
      <Failure error={error} />
      {notice && (
        <div role="status" className={styles.notice}>
          <NoticeContent text={notice} action={noticeAction} onDismiss={onDismissNotice} />
        </div>
      )}
      <SaveStatus {...messages} />
    </div>
  )
}
