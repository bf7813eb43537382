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

/** What the page of an interview holds beside what is stored. Turns and what stands beside them go by their keys. */
export interface PageState {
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
  /** The notes whose words are spoken, in one text with blanks between them. */
  readonly liveNotes: string
}

/** One visit of an interview's page. Whatever is drawn on it takes its part from here, and changes it through `set`. */
export class Page extends SharedState<PageState> {
  constructor(
    readonly desk: StudioDesk,
    open: OpenInterview,
  ) {
    const lens = readLens(desk.project.id)
    super({
      preferences: readIpaPagePreferences(),
      lens,
      pass: readNotesPass(desk.project.id),
      mode: 'two',
      isFocused: false,
      here: '',
      liveNotes: '',
      seen: lens === 'reflect' ? keysOn(open) : undefined,
    })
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
