import { createContext, useContext, useLayoutEffect } from 'react'
import { joinIds } from '../../../shared/coding/codeCategories'
import type { ReflexiveState, ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import { read } from '../../frame/pageStorage'
import { SharedState, usePart } from '../../frame/SharedState'
import type { StudioRoad } from '../../studio/useWorkspace'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { keepReasons, reasonDrafts, reasonsKey } from '../decisions/reasonDrafts'
import type { MoveQuestion, ThemeQuestion } from '../decisions/ThemeQuestion'
import type { Stage } from '../stages'

/** The account is written theme by theme, read as a whole, or exported. */
export type AccountView = 'write' | 'read' | 'export'

/** Which codes are listed. */
export type CodeView = 'all' | 'unassigned' | 'archived'

interface DeskState {
  /** The theme in hand, archived or not; empty for none. */
  readonly themeId: string
  /** The code in hand, which stands before the theme; empty for none. */
  readonly codeId: string
  /** The card of the theme in hand is open, and codes are added to it. */
  readonly isOpen: boolean
  /** Codes that are ticked, in the order in which they were. */
  readonly ticked: readonly string[]
  /** Lists show what is archived. */
  readonly showsArchived: boolean
  /** What themes are looked for by. */
  readonly search: string
  readonly codeSearch: string
  readonly codeView: CodeView
  /** The theme that was made a moment ago. */
  readonly justMade: string
  readonly accountView: AccountView
  /** Two themes that are looked at side by side, for as long as both are in use. */
  readonly compared?: readonly [themeId: string, otherId: string]
  /** Pairs with much in common that are to stay two themes; `pairKey` names them. */
  readonly settledPairs: readonly string[]
  /** What can be done with a theme, where that was asked for. */
  readonly menu?: { themeId: string; at: { x: number; y: number } }
  /** What the researcher may say about a change just made. */
  readonly questions: readonly ThemeQuestion[]
  readonly moveQuestion?: MoveQuestion
  readonly moveAnswer: string
  /** The code or the theme under the pointer or the focus: what belongs to it lights up. */
  readonly pointedCode: string
  readonly pointedTheme: string
}

const START: Omit<DeskState, 'settledPairs'> = {
  themeId: '',
  codeId: '',
  isOpen: true,
  ticked: [],
  showsArchived: false,
  search: '',
  codeSearch: '',
  codeView: 'all',
  justMade: '',
  accountView: 'write',
  questions: [],
  moveAnswer: '',
  pointedCode: '',
  pointedTheme: '',
}

export const settledKey = (projectId: string): string => `kw-rta-tensions-${projectId}`

function readSettledPairs(projectId: string): string[] {
  try {
    const pairs: unknown = JSON.parse(read(settledKey(projectId)))
    return Array.isArray(pairs) ? pairs : []
  } catch {
    return []
  }
}

type Road = Pick<
  StudioRoad<ReflexiveState>,
  'projectId' | 'controller' | 'act' | 'edit' | 'say' | 'sayDone' | 'fail' | 'retry'
>

/**
 * What is in hand while themes are built and reviewed, on cards and on the map. Every part takes from it only what it
 * draws, with `useDesk`; what changes themes is a function in `themeActions`, which leaves here what follows.
 */
export class ThemeDesk extends SharedState<DeskState> {
  /** Leads to another stage, as the studio was drawn last. */
  go: (stage: Stage) => void = () => undefined

  /** A code was moved since the studio was opened: only the first move is asked about. */
  hasMoved = false

  constructor(
    readonly road: Road,
    /** The one to begin with. */
    themeId = '',
  ) {
    const { projectId } = road
    const begun = reasonDrafts.get(reasonsKey(projectId))
    super({ ...START, ...begun, themeId, settledPairs: readSettledPairs(projectId) })
    this.hasMoved = begun?.moveQuestion !== undefined
    this.subscribe(() => keepReasons(projectId, this.get(), (id) => this.theme(id) !== undefined))
  }

  /** As it stands now, not as it was drawn last. */
  theme(themeId: string): ReflexiveTheme | undefined {
    return recordIn(this.road.controller.get().themes, themeId)
  }

  nameOf(themeId: string): string {
    return themeName(this.theme(themeId))
  }

  /** Of those in use; empty without any. */
  firstTheme(): string {
    return this.road.controller.get().themes.find(({ archived }) => !archived)?.id ?? ''
  }

  /** Ticks a code, or takes the tick off. */
  tick(codeId: string): void {
    const { ticked } = this.get()
    const others = ticked.filter((id) => id !== codeId)
    this.set({ ticked: others.length < ticked.length ? others : [...ticked, codeId] })
  }

  /** Lets go of codes that are on their way into a theme: what is ticked meanwhile stays. */
  untick(codeIds: readonly string[]): void {
    this.set({ ticked: this.get().ticked.filter((id) => !codeIds.includes(id)) })
  }

  /** Once they could not be stored there. */
  tickAgain(codeIds: readonly string[]): void {
    this.set({ ticked: joinIds(codeIds, this.get().ticked) })
  }

  /** Takes a theme in hand, and lets go of the code. */
  select(themeId: string): void {
    this.set({ themeId, codeId: '', isOpen: true })
  }
}

export const ThemeDeskContext = createContext<ThemeDesk | undefined>(undefined)

export function useThemeDesk(): ThemeDesk {
  const desk = useContext(ThemeDeskContext)
  if (!desk) throw new Error('Themes are only worked on inside the studio.')
  return desk
}

/** A part of what is in hand. Whoever takes one is drawn again only when it changes. */
export const useDesk = <Part>(select: (state: DeskState) => Part): Part =>
  usePart(useThemeDesk(), select)

/** All themes, archived ones too. */
export const useThemes = (): ReflexiveTheme[] =>
  useDraft(useThemeDesk().road.controller, ({ themes }) => themes)

/** Whether lists show what is archived; over once nothing is, by whichever way. */
export function useShowsArchived(): boolean {
  const desk = useThemeDesk()
  const isWanted = useDesk((state) => state.showsArchived)
  const hasArchived = useThemes().some(({ archived }) => archived)
  useLayoutEffect(() => {
    if (isWanted && !hasArchived) desk.set({ showsArchived: false })
  }, [desk, isWanted, hasArchived])
  return isWanted && hasArchived
}

/** Of one theme: whoever takes it is drawn again only when that theme is renamed. */
export const useThemeName = (themeId: string | undefined): string =>
  useDraft(useThemeDesk().road.controller, ({ themes }) => themeName(recordIn(themes, themeId)))
