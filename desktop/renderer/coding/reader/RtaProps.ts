import type { CodeTones } from '../../../shared/coding/codeTones'
import type { IsFresh } from '../../../shared/coding/freshCodes'
import type { MarkPreferences } from '../../../shared/coding/markPreferences'
import type { ReflexiveHost } from './ReaderHost'
import type { ReaderProps } from './ReaderProps'

/** How codes and notes are shown on the text and beside it. */
export interface Look {
  marks: MarkPreferences
  tones: CodeTones
  /** While earlier codes rest: whether a code was put on a passage since this reading began. */
  isFresh?: IsFresh
}

/** What every part of the reflexive reader is given. */
export interface RtaProps extends ReaderProps {
  rta: ReflexiveHost
  look: Look
  /** There is room for labels beside the text. */
  isWide: boolean
}
