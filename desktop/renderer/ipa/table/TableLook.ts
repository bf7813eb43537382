import type { Code } from '../../../shared/coding/codes'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'

/** What all rows of the table are drawn with. */
export interface TableLook {
  showIpa: boolean
  /** What the interview calls the participant, whose name is in ink of their own colour. */
  pseudonym: string
  participantInk: string
  /** The personal themes of the interview, and their colours by name. */
  pets: readonly PersonalTheme[]
  hues: ReadonlyMap<string, string>
  codes: readonly Code[]
  /** In the order in which they first speak. */
  speakers: readonly string[]
  /** Of the recording. */
  src: string | undefined
}
