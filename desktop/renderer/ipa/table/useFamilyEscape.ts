import { useScreenKeys } from '../../layout/useScreenKeys'
import type { StudioDesk } from '../StudioDesk'

/** Escape lets go of the personal theme that is lit, whatever else it leaves. */
export const useFamilyEscape = (desk: StudioDesk): void =>
  useScreenKeys({
    escape() {
      desk.set({ family: '' })
      return false
    },
  })
