import type { TableLook } from '../table/TableLook'
import type { Page } from './Page'
import type { NotesPass } from './pageChoices'
import type { IpaPagePreferences } from './pagePreferences'

/** What all turns of the page are drawn with. */
export interface PageLook extends TableLook {
  page: Page
  preferences: IpaPagePreferences
  pass: NotesPass
  /** While earlier work rests: whether something was written since. */
  isFresh: ((key: string) => boolean) | undefined
}
