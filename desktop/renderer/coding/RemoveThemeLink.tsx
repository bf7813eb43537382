import { useState } from 'react'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { friendlyError } from '../frame/errorWords'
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
  const [isRemoving, setRemoving] = useState(false)
  const [error, setError] = useState('')
  if (!annotation_id || !pet || !changed) return null

  async function remove(annotationId: string) {
    setRemoving(true)
    setError('')
    try {
      await api.annotations.update(projectId, annotationId, { pet: '' })
      changed?.()
      close()
    } catch (failure) {
      setError(friendlyError(failure))
      setRemoving(false)
    }
  }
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
