import type { CodeTones } from '../../../../shared/coding/codeTones'
import type { IsFresh } from '../../../../shared/coding/freshCodes'
import type { MarkPreferences } from '../../../../shared/coding/markPreferences'
import type { ReflexiveHost } from '../ReaderHost'
import type { ReaderProps } from '../ReaderProps'

/** How codes and notes are shown on the text and beside it. */
export interface Look {
  marks: MarkPreferences
  tones: CodeTones
  /** The colours of page and text that the tones are made for. */
  room: string
  /** While earlier codes rest: whether a code was put on a passage since this reading began. */
  isFresh?: IsFresh
}

/** Whether these codes look the same: a new one changes nothing where it isn't applied. */
export function looksSame(one: Look | undefined, other: Look | undefined, codeIds: string[]) {
  if (one === other || !one || !other) return one === other
  return (
    one.marks === other.marks &&
    one.room === other.room &&
    one.isFresh === other.isFresh &&
    codeIds.every((id) => one.tones.colourOf(id) === other.tones.colourOf(id))
  )
}

/** What every part of the reflexive reader is given. */
export interface RtaProps extends ReaderProps {
  rta: ReflexiveHost
  look: Look
  /** There is room for labels beside the text. */
  isWide: boolean
}
