import type { TableLook } from '../table/TableLook'
import type { Page } from './Page'
import type { NotesPass } from './pageChoices'
import type { IpaPagePreferences } from './pagePreferences'

/** What all turns of the page are drawn with. */
export interface PageLook extends TableLook {
  page: Page
  preferences: IpaPagePreferences
  pass: NotesPass
  /** The participant's name; can be empty. */
  who: string
  /** The turn that says where notes gather, as long as there are none. */
  hintAt: string
  /** While earlier work rests: whether something was written since. */
  isFresh: ((key: string) => boolean) | undefined
}
