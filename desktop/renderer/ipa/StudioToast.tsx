import { type ReactNode, useContext } from 'react'
import { useNavigate } from 'react-router'
import { FloatingNotice } from '../studio/FloatingNotice'
import { StudioMessagesContext } from '../studio/StudioMessages'
import { useNextChanges } from '../study/useStored'
import { runHistory } from './runHistory'
import { type StudioDesk, useDesk } from './StudioDesk'

/** What was just done, with a way to take it back until something else is changed. */
function useToast(desk: StudioDesk) {
  const notice = useDesk(desk, (state) => state.notice)
  const { id } = desk.project
  const next = useNextChanges(id).value
  const navigate = useNavigate()
  if (!notice) return undefined
  const { text, undoes, begun } = notice
  const undo = undoes !== undefined &&
    next?.undoId === undoes && {
      label: 'Undo',
      title: `Undo: ${next.undo} (⌘Z)`,
      onClick: () => void runHistory(desk, 'undo', undoes),
    }
  const goOn = begun && {
    label: 'Go on writing',
    onClick() {
      if (!begun.goOn()) navigate(`/projects/${id}/studio?begun=${begun.interviewId}`)
    },
  }
  return { text, action: undo || goOn, onDismiss: () => desk.set({ notice: undefined }) }
}

/** Says it for a while at the foot of the studio. */
export function StudioToast({ desk }: { desk: StudioDesk }) {
  const toast = useToast(desk)
  return (
    toast && (
      <FloatingNotice within key={toast.text} {...toast} shownFor={toast.action ? 6500 : 4000} />
    )
  )
}

/** Around work that can cover the studio: it then says the same itself, for as long. */
export function ToastWhenCovered({ desk, children }: { desk: StudioDesk; children: ReactNode }) {
  const messages = useContext(StudioMessagesContext)
  const toast = useToast(desk)
  const told = toast && {
    notice: toast.text,
    noticeAction: toast.action,
    onDismissNotice: toast.onDismiss,
  }
  return (
    <StudioMessagesContext value={messages && { ...messages, ...told }}>
      {children}
    </StudioMessagesContext>
  )
}
