import { useMemo } from 'react'
import type { ExpectedLinks } from '../../../../shared/ipa/caseArrangements'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import { read, readStrings, safeWrite } from '../../../frame/pageStorage'
import { SharedState, usePart } from '../../../frame/SharedState'
import { useDesk } from '../../StudioDesk'
import type { StatementMoves } from '../linking/useStatementMoves'
import type { CaseWork } from '../useCaseWork'

interface BoardState {
  /** The inbox shows statements without a theme, or all. */
  readonly filter: 'loose' | 'all'
  readonly query: string
  readonly showsQuotes: boolean
  /** In the order in which they were ticked, with the themes that they were in then. */
  readonly ticked: ExpectedLinks
  /** Statements on their way, by key, and the names of the themes that they are shown in until they have arrived. */
  readonly going: ExpectedLinks
  /** The theme whose statements show, by id; empty for none. */
  readonly openPet: string
  /** Ids of the themes as they were sorted; later ones follow. */
  readonly order: readonly string[]
  /** What the new theme that is being named begins with. */
  readonly building?: ExpectedLinks
}

const keyOf = ({ desk, open }: CaseWork, what: string): string =>
  `${what}:${desk.project.id}:${open.meta.id}`

/** What each part of the board is drawn from. */
export interface BoardParts {
  board: ThemeBoard
  work: CaseWork
}

/** The board on which the statements of one interview become personal themes. */
export class ThemeBoard extends SharedState<BoardState> {
  constructor(
    /** For what is done: as the board was drawn last. */
    public work: CaseWork,
    public moves: StatementMoves,
  ) {
    const { statements } = work
    const hasLoose = statements.length === 0 || statements.some((one) => isLoose(work, one))
    super({
      ...{ query: '', showsQuotes: true, ticked: {}, going: {} },
      filter: hasLoose ? 'loose' : 'all',
      openPet: read(keyOf(work, 'kw-builder-pet')),
      order: readStrings(keyOf(work, 'kw-theme-order')),
    })
  }

  /** Opens a theme and closes the one before, or closes all. */
  openPet(openPet: string): void {
    safeWrite(keyOf(this.work, 'kw-builder-pet'), openPet)
    this.set({ openPet })
  }

  keepOrder(order: readonly string[]): void {
    safeWrite(keyOf(this.work, 'kw-theme-order'), JSON.stringify(order))
    this.set({ order })
  }
}

export const useBoard = <Part>(board: ThemeBoard, select: (state: BoardState) => Part): Part =>
  usePart(board, select)

/** The statements of the interview, each in the theme that it was last sent to. */
export function useWorkOnBoard(board: ThemeBoard, work: CaseWork): CaseWork {
  const going = useBoard(board, (state) => state.going)
  return useMemo(() => {
    const statements = work.statements.map((one) => {
      const pet = going[one.key]
      return pet === undefined ? one : { ...one, pet }
    })
    return { ...work, statements }
  }, [work, going])
}

/** Whether nothing can be moved now: a new theme is being named, or a change undone. */
export function useIsBlocked(board: ThemeBoard): boolean {
  const isBuilding = useBoard(board, ({ building }) => building !== undefined)
  const isRestoring = useDesk(board.work.desk, (state) => state.isRestoring)
  return isBuilding || isRestoring
}

/** A statement in no theme of its interview. */
export const isLoose = ({ pets }: Pick<CaseWork, 'pets'>, { pet }: CaseStatement): boolean =>
  !pets.some(({ name }) => name === pet)
