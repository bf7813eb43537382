import { useDropOf } from '../../../frame/drags/useDropOf'
import { BOARD_DRAG, type BoardDrag, readBoardDrag } from './boardDrag'
import { type ThemeBoard, useIsBlocked } from './ThemeBoard'

export const placeOf = ({ work: { desk, open } }: ThemeBoard) => ({
  project: desk.project.id,
  case: open.meta.id,
})

/** For a part of the board that takes what is dropped on it. Without an action it takes nothing. */
export function useBoardDrop(board: ThemeBoard, take?: (drag: BoardDrag) => void) {
  const isBlocked = useIsBlocked(board)
  return useDropOf(
    BOARD_DRAG,
    take &&
      !isBlocked &&
      ((text) => {
        const { statements, pets } = board.work
        const drag = readBoardDrag(text, placeOf(board), statements, pets)
        if (drag) take(drag)
      }),
  )
}
