import type { ExploratoryNoteKind } from '../../../shared/coding/annotations'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { pageNotes } from '../../../shared/ipa/pageNotes'
import { pageStatements } from '../../../shared/ipa/pageStatements'
import { SharedState, usePart } from '../../frame/SharedState'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import {
  type Lens,
  type NotesPass,
  readLens,
  readNotesPass,
  saveLens,
  saveNotesPass,
} from './pageChoices'
import type { PageMode } from './pageMode'
import {
  type IpaPagePreferences,
  readIpaPagePreferences,
  saveIpaPagePreferences,
} from './pagePreferences'

/** Words of one turn, chosen to be written on. */
export interface ChosenWords extends StatementSpan {
  turnId: string
}

/** Where something new is written: on chosen words, or on a whole turn. */
export interface PageComposer extends ChosenWords {
  kind: 'note' | 'statement' | 'reflection'
  whole: boolean
  noteKind: ExploratoryNoteKind
  /** Another each time: the next statement on a turn may be begun while the last is being kept. */
  opening: string
  /** Told the key of what was written, once that is kept. */
  onKept?: ((key: string) => void) | undefined
}

/** What the page of an interview holds beside what is stored. Turns and what stands beside them go by their keys. */
interface PageState {
  readonly preferences: IpaPagePreferences
  readonly lens: Lens
  readonly pass: NotesPass
  readonly mode: PageMode
  /** It has the window to itself. */
  readonly isFocused: boolean
  /** What stood in the margins when undisturbed reading began; none while one annotates. */
  readonly seen?: ReadonlySet<string>
  /** The turn that Tab leads to. */
  readonly here: string
  readonly chosen?: ChosenWords | undefined
  readonly composer?: PageComposer | undefined
  /** The texts that are being kept now, and what could not be, by `draftKey`. */
  readonly keeping: Readonly<Record<string, string>>
  readonly refused: string
  /** The key of what is rewritten in its margin. */
  readonly editing: string
  /** The notes whose words are spoken, in one text with blanks between them. */
  readonly liveNotes: string
}

/** One visit of an interview's page. Whatever is drawn on it takes its part from here, and changes it through `set`. */
export class Page extends SharedState<PageState> {
  /** Words that are chosen from the keyboard: one end is held, and the other moves. */
  grip: { turnId: string; anchor: number; head: number } | undefined
  /** The personal themes of the interview, as they were drawn last. */
  pets: readonly PersonalTheme[] = []
  /** Whether words were selected backwards: they have to be selected again once they are drawn anew. */
  selected: { isBackwards: boolean } | undefined

  /** Its visit is over: the same interview may be shown again by now, on another page. */
  isLeft = false

  readonly interviewId: string

  constructor(
    readonly desk: StudioDesk,
    /** Its interview, as it was drawn last. By the time that something is done, another one can be shown. */
    public open: OpenInterview,
  ) {
    const lens = readLens(desk.project.id)
    super({
      preferences: readIpaPagePreferences(),
      lens,
      pass: readNotesPass(desk.project.id),
      mode: 'two',
      isFocused: false,
      here: '',
      keeping: {},
      refused: '',
      editing: '',
      liveNotes: '',
      seen: lens === 'reflect' ? keysOn(open) : undefined,
    })
    this.interviewId = open.interview.id
  }

  takeSelection() {
    const { selected } = this
    this.selected = undefined
    return selected
  }

  /** Another interview can be opened while something is stored in this one. */
  get isShown(): boolean {
    return !this.isLeft && this.desk.open?.interview.id === this.interviewId
  }

  prefer(preferences: IpaPagePreferences): void {
    saveIpaPagePreferences(preferences)
    this.set({ preferences })
  }

  showNotes(pass: NotesPass): void {
    saveNotesPass(this.desk.project.id, pass)
    this.set({ pass })
  }

  /** The researcher's own choice, which holds from now on. */
  chooseLens(lens: Lens): void {
    saveLens(this.desk.project.id, lens)
    this.readAs(lens)
  }

  readAs(lens: Lens): void {
    const { open } = this.desk
    if (lens !== this.get().lens) {
      this.set({ lens, seen: lens === 'reflect' && open ? keysOn(open) : undefined })
    }
  }

  /** For whatever moves the text: for a while, it doesn't follow the voice then. */
  focus(isFocused: boolean): void {
    this.desk.ownWay.take()
    this.set({ isFocused })
  }
}

export const usePage = <Part>(page: Page, select: (state: PageState) => Part): Part =>
  usePart(page, select)

/** What was written earlier rests, and nothing follows the voice. */
export const isQuiet = ({ lens, preferences }: Pick<PageState, 'lens' | 'preferences'>): boolean =>
  lens === 'reflect' && preferences.quietReading

/** Of every statement and note in an interview. */
function keysOn({ interview, words, extracts }: OpenInterview): ReadonlySet<string> {
  const turns = words.segments.map((turn) => interview.getTurn(turn.id) ?? turn)
  return new Set(
    turns.flatMap((turn) => {
      const here = interview.withNotes(extracts[turn.id] ?? [])
      return [...pageStatements(turn, here), ...pageNotes(turn, here)].map(({ key }) => key)
    }),
  )
}
