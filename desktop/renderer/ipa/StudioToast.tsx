import { FloatingNotice } from '../studio/FloatingNotice'
import { useNextChanges } from '../study/useStored'
import { runHistory } from './runHistory'
import { type StudioDesk, useDesk } from './StudioDesk'

/** Says what was just done, with a way to take it back until something else is changed. */
export function StudioToast({ desk }: { desk: StudioDesk }) {
  const notice = useDesk(desk, (state) => state.notice)
  const next = useNextChanges(desk.project.id).value
  if (!notice) return null
  const { text, undoes } = notice
  const undo = undoes !== undefined &&
    next?.undo === undoes && {
      label: 'Undo',
      title: `Undo: ${undoes} (⌘Z)`,
      onClick: () => void runHistory(desk, 'undo', undoes),
    }
  return (
    <FloatingNotice
      within
      key={text}
      text={text}
      action={undo || undefined}
      shownFor={undo ? 6500 : 4000}
      onDismiss={() => desk.set({ notice: undefined })}
    />
  )
}
