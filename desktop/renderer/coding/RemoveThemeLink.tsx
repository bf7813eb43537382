/*
 * Draws a button that clears the `pet` of the statement's annotation through the API, and draws
 * nothing unless there is an annotation id, a `pet` and a `changed` callback.
 */
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { useAttempt } from '../frame/saving/useAttempt'
import type { SourceContextRequest } from './sourceContext'

interface RemoveThemeLinkProps {
  projectId: string
  source: SourceContextRequest
  changed?: () => void
  close: () => void
}

/** Takes a statement out of its personal theme. */
export function RemoveThemeLink({ projectId, source, changed, close }: RemoveThemeLinkProps) {
  const { annotation_id, pet } = source.statement
  const { isBusy: isRemoving, error, attempt } = useAttempt()
  // Stands after `useAttempt`, since React needs the same hooks called in each render.
  if (!annotation_id || !pet || !changed) return null

  const remove = (annotationId: string) =>
    attempt(async () => {
      // Awaited first: if the update is rejected, neither `changed` nor `close` runs, and the view
      // stays open.
      await api.annotations.update(projectId, annotationId, { pet: '' })
      changed?.()
      close()
    })
  return (
    <>
      <button
        type="button"
        className={buttons.button}
        disabled={isRemoving}
        onClick={() => remove(annotation_id)}
      >
        Remove this statement’s theme link
      </button>
      <Failure error={error} />
    </>
  )
}
