import { annotationTones, STATE_COLOURS } from '../../shared/coding/markTones'
import { useRoomColours } from '../frame/appearance/useRoomColours'

/** The colours of what is chosen and noted, in the room as it is lit now. */
export function useStateTones(): Record<`--${string}`, string> {
  const { paper, ink, accent } = useRoomColours()
  const pending = annotationTones(accent, paper, ink, { light: [0.2, 0.3], dark: [0.3, 0.4] })
  return {
    '--annotation-pending': pending.active,
    '--annotation-pending-marker': pending.marker,
    '--annotation-note-marker': annotationTones(STATE_COLOURS.note, paper, ink).marker,
  }
}
