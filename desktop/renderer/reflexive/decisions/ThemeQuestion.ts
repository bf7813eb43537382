import type { ThemeDecision } from '../../../shared/reflexive/reflexiveState'

/** What the researcher may say about a change just made. It stands at the theme that the change was about. */
export interface ThemeQuestion extends Pick<ThemeDecision, 'kind' | 'subject'> {
  themeId: string
  /** The undo step that it asks about; empty when that isn't known. */
  changeId: string
  /** What was written so far. */
  answer: string
  /** The answer, once it stands on the theme and only the diary lacks it. */
  decisionId?: string
}

/** The same about a code that went from one theme to another. */
export interface MoveQuestion extends Pick<ThemeQuestion, 'changeId'> {
  codeName: string
  fromId: string
  themeId: string
}
