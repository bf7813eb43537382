import type { Code } from '../../../shared/coding/codes'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'

/** What all rows of the table are drawn with. */
export interface TableLook {
  showIpa: boolean
  /** The speaker labels of whoever asks. Others are in ink of the participant's own colour. */
  askers: readonly string[]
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
