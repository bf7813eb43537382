import { useRef } from 'react'
import { useNavigate } from 'react-router'
import type { DiaryEntry } from '../../../shared/records/diary'
import { useGoesWhenLeft } from '../../frame/controls/useGoesWhenLeft'
import { useFocusReturn } from '../../frame/dialogs/useFocusReturn'
import { useDiary } from '../../study/useStored'
import { NoticeContent } from '../FloatingNotice'
import styles from './KeptNotice.module.css'

export interface Kept {
  entry: DiaryEntry
  /** Where it went, in words. */
  told: string
}

interface KeptNoticeProps extends Kept {
  projectId: string
  onClose: () => void
}

/** Milliseconds that it stays once nobody holds it. */
const SHOWN_FOR = 6000

/** Tells where a reflection went, and leads there. */
export function KeptNotice({ projectId, entry, told, onClose }: KeptNoticeProps) {
  const notice = useRef<HTMLDivElement>(null)
  const holding = useGoesWhenLeft(SHOWN_FOR, onClose)
  const navigate = useNavigate()
  useFocusReturn(notice)
  const isUndone = useDiary(projectId).value?.every(({ id }) => id !== entry.id)
  if (isUndone) return null
  return (
    <div
      ref={notice}
      role="status"
      data-kw-reflection-saved=""
      className={styles.notice}
      {...holding}
    >
      <NoticeContent
        text={told}
        action={{
          label: 'Open',
          onClick: () => navigate(`/projects/${projectId}/diary?${placeInDiary(entry)}`),
        }}
        onDismiss={onClose}
        dismissLabel="Dismiss this message"
      />
    </div>
  )
}

function placeInDiary({ id, supervision }: DiaryEntry): string {
  if (!supervision) return `entry=${encodeURIComponent(id)}`
  const { meeting_id } = supervision
  return `view=supervision${meeting_id && `&meeting=${encodeURIComponent(meeting_id)}`}`
}
