import { type DragEvent, useState } from 'react'
import { BOARD_DRAG, type BoardDrag, readBoardDrag } from './boardDrag'
import { type ThemeBoard, useIsBlocked } from './ThemeBoard'

export const placeOf = ({ work: { desk, open } }: ThemeBoard) => ({
  project: desk.project.id,
  case: open.meta.id,
})

/** For a part of the board that takes what is dropped on it. Without an action it takes nothing. */
export function useBoardDrop(board: ThemeBoard, take?: (drag: BoardDrag) => void) {
  const [isOver, setOver] = useState(false)
  const isBlocked = useIsBlocked(board)
  if (!take || isBlocked) return {}
  return {
    'data-over': isOver || undefined,
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(BOARD_DRAG)) return
      event.preventDefault()
      event.dataTransfer.dropEffect = 'move'
      setOver(true)
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      if (!currentTarget.contains(relatedTarget as Node | null)) setOver(false)
    },
    onDrop(event: DragEvent) {
      setOver(false)
      if (!event.dataTransfer.types.includes(BOARD_DRAG)) return
      event.preventDefault()
      // It may lie in a part that would take it too.
      event.stopPropagation()
      const { statements, pets } = board.work
      const text = event.dataTransfer.getData(BOARD_DRAG)
      const drag = readBoardDrag(text, placeOf(board), statements, pets)
      if (drag) take(drag)
    },
  }
}
