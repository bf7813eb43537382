import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { onOneLine } from '../../../shared/plain/onOneLine'
import { api } from '../../frame/api'
import { friendlyError } from '../../frame/errorWords'
import { pick } from '../../frame/pick'
import { useSlowRequest } from '../../frame/useSlowRequest'
import { CLOTHS } from './cloths'
import { type ClothAndPrint, coverId, resolvedCoverId } from './coverParts'
import { PRINTS } from './prints'

export interface CoverChoice {
  projectId: string
  /** What the study wears now. */
  current: string
  /** What it would wear without a choice. */
  derived: string
  label: string | null
  /** Called after each change that has been saved. */
  onChanged?: () => void
}

/** Any cover but the one shown. */
function anotherCover(shown: ClothAndPrint): ClothAndPrint {
  let cover = shown
  while (cover === shown) cover = coverId(pick(CLOTHS).id, pick(PRINTS).id)
  return cover
}

/** A study's cover and its label while they are chosen: each choice shows at once and is saved at once. */
export function useCoverChoice({ projectId, current, derived, label, onChanged }: CoverChoice) {
  const [shown, setShown] = useState(() => resolvedCoverId(current))
  const [typed, setTyped] = useState(label ?? '')
  const savedLabel = useRef(onOneLine(label ?? ''))
  const [error, setError] = useState('')
  const { ask } = useSlowRequest(({ failure }) => setError(failure))

  async function wear(cover: ClothAndPrint, stored: ClothAndPrint | null = cover) {
    setError('')
    setShown(cover)
    try {
      await api.project.setCover(projectId, stored)
      onChanged?.()
    } catch (failure) {
      // A later choice stays as it is.
      setShown((now) => (now === cover ? shown : now))
      setError(friendlyError(failure))
    }
  }

  async function saveLabel() {
    const text = onOneLine(typed)
    const before = savedLabel.current
    if (text === before) return
    savedLabel.current = text
    setError('')
    const saving = api.project.setCoverLabel(projectId, text || null)
    if (await ask(saving, 'The label on the cover could not be saved.')) {
      setTyped((now) => (now === typed ? text : now))
      onChanged?.()
    } else savedLabel.current = before
  }

  // A press beside the panel closes it before the field could tell that it was left.
  const leave = useEffectEvent(saveLabel)
  useEffect(() => () => void leave(), [])

  return {
    shown,
    typed,
    type: setTyped,
    saveLabel,
    error,
    choose: (cover: ClothAndPrint) => wear(cover),
    shuffle: () => wear(anotherCover(shown)),
    reset: () => wear(resolvedCoverId(derived), null),
  }
}
