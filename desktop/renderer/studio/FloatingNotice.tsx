import { useRef } from 'react'
import { useGoesWhenLeft } from '../frame/controls/useGoesWhenLeft'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import styles from './FloatingNotice.module.css'

export interface NoticeAction {
  label: string
  title?: string
  onClick: () => void
}

interface FloatingNoticeProps {
  text: string
  action?: NoticeAction
  onDismiss?: () => void
  /** Milliseconds, for a studio that has its own. */
  shownFor?: number
  /** At the foot of the part that it stands in, not of the window. */
  within?: boolean
}

/** Milliseconds that a notice stays once nobody holds it. */
const SHOWN_FOR = 5000
const SHOWN_WITH_ACTION_FOR = 8000

/** Tells what was done, over the work and moving nothing of it, and leaves by itself. Another text needs another key. */
export function FloatingNotice({
  text,
  action,
  onDismiss,
  shownFor = action ? SHOWN_WITH_ACTION_FOR : SHOWN_FOR,
  within,
}: FloatingNoticeProps) {
  const notice = useRef<HTMLDivElement>(null)
  const holding = useGoesWhenLeft(shownFor, () => onDismiss?.(), 'either')
  useFocusReturn(notice)
  return (
    <div
      ref={notice}
      role="status"
      data-within={within || undefined}
      className={styles.notice}
      {...holding}
    >
      <NoticeContent text={text} action={action} onDismiss={onDismiss} />
    </div>
  )
}

interface NoticeContentProps extends FloatingNoticeProps {
  dismissLabel?: string
}

/** What each notice of a studio holds, wherever it stands. */
export const NoticeContent = ({
  text,
  action,
  onDismiss,
  dismissLabel = 'Dismiss message',
}: NoticeContentProps) => (
  <>
    <span className={styles.text}>{text}</span>
    {action && (
      <button
        type="button"
        title={action.title}
        className={styles.action}
        onClick={() => {
          action.onClick()
          onDismiss?.()
        }}
      >
        {action.label}
      </button>
    )}
    {onDismiss && (
      <button
        type="button"
        className={styles.dismiss}
        aria-label={dismissLabel}
        onClick={onDismiss}
      >
        ×
      </button>
    )}
  </>
)
