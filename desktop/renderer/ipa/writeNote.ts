import type { SegmentField } from '../../shared/coding/noteKinds'
import type { StudioDesk } from './StudioDesk'

/** What is typed into a turn's notes: it shows at once, and is stored after a pause. */
export function writeNote(desk: StudioDesk, turnId: string, field: SegmentField, text: string) {
  // Until then, an undo is no longer that of the last notice.
  desk.forgetOffer()
  desk.open?.interview.write(turnId, field, text)
}
