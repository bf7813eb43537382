import { UndoDone } from './UndoDone'
import type { useSaidMark } from './useSaidMark'

interface UndoSaidMarkProps {
  marks: ReturnType<typeof useSaidMark>
  transcriptId: string
  name: string
  onError: (sentence: string) => void
}

/** Offers in an interview's row to take back what was just said of it. */
export function UndoSaidMark({ marks, transcriptId, name, onError }: UndoSaidMarkProps) {
  const { said, forget } = marks
  if (said?.transcriptId !== transcriptId) return null
  return (
    <UndoDone
      key={String(said.done)}
      transcriptId={transcriptId}
      name={name}
      done={said.done}
      onGone={(undone) => {
        forget(said)
        if (undone) focusRowMenu(transcriptId)
      }}
      onError={onError}
    />
  )
}

/** Where the mark was said, and where the next thing to do is. */
function focusRowMenu(transcriptId: string): void {
  const row = `[data-kw-transcript-id="${CSS.escape(transcriptId)}"]`
  document.querySelector<HTMLElement>(`${row} [data-kw-row-menu] button`)?.focus()
}
