import type { ExploratoryNoteKind } from '../../shared/coding/annotations'
import type { SegmentField } from '../../shared/coding/noteKinds'
import { has } from '../../shared/plain/has'
import type { AnnotatorTarget } from '../annotator/AnnotatorTarget'
import type { ActionMenuProps } from '../frame/menus/ActionMenu'
import type { StudioSession } from '../studio/studioSession'
import type { EvidenceSelection } from './cases/evidence/EvidenceSelection'

type Shown<Kind> = Kind extends string ? { readonly kind: Kind; readonly id: string } : never

/** An interview, its personal themes, and all interviews together, which have no id. */
type Page = Shown<'transcript' | 'petbuilder' | 'matrix'>
export type ThemeTab = 'build' | 'subthemes' | 'evidence' | 'writing'
/** They go by their names. */
export type ThemeSelection = Shown<'pet' | 'get'> & {
  /** What the page shows, if not its overview. */
  readonly tab?: ThemeTab
}
/** A saved quotation, a code, a coding theme, and a memo, which goes by its path. */
export type LibrarySelection = Shown<'quote' | 'code' | 'theme' | 'memo'>

/** What the main pane shows. */
export type Selection = Page | ThemeSelection | LibrarySelection

/** Whether that is a screen of personal or group themes. */
export const showsThemes = (selection?: Selection): boolean =>
  ['petbuilder', 'matrix', 'pet', 'get'].includes(selection?.kind ?? '')

/** The table of turns, or the interview to be read. */
export type ViewMode = StudioSession['viewMode']

/** Where an interview is to open, once. */
export interface Arrival {
  transcriptId: string
  line: number
  /** The extract that led here. */
  annotationId?: string
  /** A statement is to be written there at once. */
  isToWrite?: boolean
}

export interface Notice {
  text: string
  /** The step that it tells of: it can be undone from there for as long as it is the next one. */
  undoes?: string
  /** What was being written, and isn't saved. */
  begun?: {
    interviewId: string
    /** Goes on with it where it was left; false if that page has gone. */
    goOn: () => boolean
  }
}

/** What can be done with the thing under the pointer, one menu at a time. */
export interface OpenMenu extends Omit<ActionMenuProps, 'close'> {
  /** The code that it is about: its words in that turn stand out meanwhile. */
  lights?: { turnId: string; codeId: string } | undefined
}

/** A turn's field that is written in, in its cell of the table or enlarged. */
export interface TurnField {
  turnId: string
  field: SegmentField | 'memo'
}

/** What an open studio holds beside what is stored. Turns and records go by their ids, empty for none. */
export interface StudioState {
  /** None in a study without interviews. */
  readonly selection?: Selection
  /** Counts what was selected: a page that is opened again begins anew. */
  readonly visit: number
  readonly viewMode: ViewMode
  /** Which page all interviews together show: their group themes, the findings or the exports. */
  readonly crossTab: 'build' | 'matrix' | 'exports'
  /** How group themes are worked on: the interviews beside each other, on a board, or on a map. */
  readonly crossView: 'compare' | 'themes' | 'map'
  /** How personal themes are looked at, by interview, as it was chosen in this visit. */
  readonly caseViews: Readonly<Partial<Record<string, 'table' | 'map'>>>
  /** The interview that was last worked on. */
  readonly lastCase: string
  /** Where a theme that was opened on a map leads back to. */
  readonly mapReturn?: Selection
  /** The page of a theme that led to words of the interview that is shown. */
  readonly themeReturn?: ThemeSelection
  /** Where the tools of the map that is shown go. */
  readonly mapTools?: HTMLElement | null
  /** Where the tools above the table go in a low window: beside the phases. */
  readonly phaseTools?: HTMLElement | null
  /** Personal themes that show their passages on the pages of group themes, by id. */
  readonly unfoldedPets: readonly string[]
  /** What the panel beside all interviews shows the evidence of. */
  readonly evidence?: EvidenceSelection
  readonly arrival?: Arrival
  readonly menu?: OpenMenu
  readonly error: string
  readonly notice?: Notice
  /** A change is being undone or done again: until the interview follows, nothing is written in it. */
  readonly isRestoring: boolean
  /** Statements are on their way to other themes: until every screen follows, nothing is arranged. */
  readonly isLinking: boolean
  /** Personal themes on their way, by id, and the names of the group themes that they are shown in until they arrive. */
  readonly regrouped: Readonly<Record<string, string>>
  /** The researcher has read on into the text: what stands above it folds away, unless it is to stay. */
  readonly isScrolledIn: boolean
  readonly keepsHeader: boolean
  /** The shares of the table's columns; none while they fit the window by themselves. */
  readonly columns?: readonly number[]
  readonly isFindOpen: boolean
  /** What is looked for in the interview that is shown. */
  readonly query: string

  // Of the interview that is shown.
  /** The turn that was chosen. */
  readonly turnId: string
  /** The cell that shows its field although nothing stands in it. */
  readonly activeCell?: TurnField
  readonly target?: AnnotatorTarget
  readonly enlarged?: TurnField & { field: SegmentField; label: string }
  /** The statement that is pointed at, and the one being spoken. */
  readonly hotStatement: string
  readonly liveStatement: string
  /** The notes that are pointed at. */
  readonly pointedNotes?: { turnId: string; kinds: readonly ExploratoryNoteKind[] }
  /** The personal theme whose statements are lit, by name, and the one that a menu points at. */
  readonly family: string
  readonly familyPreview: string
}

/** What belongs to the view that is left with another selection or another view of the same interview. */
export const FRESH_VIEW = {
  activeCell: undefined,
  target: undefined,
  enlarged: undefined,
  evidence: undefined,
  isScrolledIn: false,
} satisfies Partial<StudioState>

/** What belongs to the interview that is left with another selection. */
export const FRESH_INTERVIEW = {
  themeReturn: undefined,
  turnId: '',
  family: '',
  familyPreview: '',
  isFindOpen: false,
  query: '',
} satisfies Partial<StudioState>

export const START: Omit<
  StudioState,
  'viewMode' | 'crossTab' | 'crossView' | 'lastCase' | 'keepsHeader'
> = {
  ...FRESH_VIEW,
  ...FRESH_INTERVIEW,
  visit: 0,
  caseViews: {},
  unfoldedPets: [],
  error: '',
  isRestoring: false,
  isLinking: false,
  regrouped: {},
  hotStatement: '',
  liveStatement: '',
}

const ADDRESSED = ['pet', 'get', 'quote', 'code', 'theme'] as const

/** What an address leads to, if it names something. */
export function selectionIn(query: URLSearchParams): Selection | undefined {
  const begun = query.get('begun')
  if (begun) return { kind: 'transcript', id: begun }
  const kind = query.get('kind')
  const id = query.get('ref')
  return id && has(ADDRESSED, kind) ? { kind, id } : undefined
}

export const isFolded = ({ isScrolledIn, keepsHeader }: StudioState): boolean =>
  isScrolledIn && !keepsHeader

/** The personal theme whose statements are lit now, by name; empty for none. */
export const familyOf = ({ family, familyPreview }: StudioState): string => familyPreview || family
