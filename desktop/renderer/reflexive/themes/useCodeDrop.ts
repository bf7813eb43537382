/*
 * Gives an element the handlers that let it take dragged codes, and passes those the study knows
 * on to `linkCodes`. While such a drag is over it, `data-drop` marks the element.
 */
import { type DragEvent, useState } from 'react'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { CODES_DRAG } from '../../coding/reader/codingActions'
import { recordIn } from '../../study/recordIn'
import { useCodes } from '../../study/useStored'
import { useThemeDesk } from './ThemeDesk'
import { linkCodes } from './themeActions'

const UNREADABLE = 'Select a code from the list to link it.'

/** For whatever stands for a theme in use: codes that are dropped on it are added to the theme. */
export function useCodeDrop(
  { id, archived }: ReflexiveTheme,
  { tellsOddDrops = false }: { tellsOddDrops?: boolean } = {},
) {
  const desk = useThemeDesk()
  const codes = useCodes(desk.road.projectId).value
  const [isOver, setOver] = useState(false)
  // Only after the hooks, as their number must not change when a theme is archived between two
  // renders.
  if (archived) return {}

  function drop(event: DragEvent) {
    setOver(false)
    if (!event.dataTransfer.types.includes(CODES_DRAG)) return
    event.preventDefault()
    try {
      const dropped: unknown = JSON.parse(event.dataTransfer.getData(CODES_DRAG))
      // Unknown ids are left out. If none remains, `linkCodes` returns without a change.
      const known = Array.isArray(dropped)
        ? dropped.filter((codeId) => recordIn(codes, codeId))
        : []
      void linkCodes(desk, known, id)
    } catch {
      if (tellsOddDrops) desk.road.fail(new Error(UNREADABLE))
    }
  }
  return {
    'data-drop': isOver || undefined,
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(CODES_DRAG)) return
      // Without this the browser allows no drop here.
      event.preventDefault()
      setOver(true)
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      // Moving on to a child fires this too, and the mark would flicker.
      if (!currentTarget.contains(relatedTarget as Node | null)) setOver(false)
    },
    onDrop: drop,
  }
}
