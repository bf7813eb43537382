import {
  alongLink,
  LINK_LABEL_CHIP,
  mapCurve,
  mapCurveLabelSpot,
  mapLinkLabelPlacement,
  type ShownBody,
  straightLink,
} from '../linkGeometry'
import type { MapPoint } from '../MapGraph'
import { shortenMapLinkLabel } from '../mapWords'

/** Pixels that a label on a curve takes at most, for each character, and for each line. */
const WIDEST = 230
const CHARACTER = 7
const LINE = 17

/** Where the name of a link stands, and whether there is room for it. */
export function placeOfLabel(
  label: string,
  [source, target]: readonly [ShownBody, ShownBody],
  bend: number,
  /** What a label is drawn with. */
  scale: number,
  bodies: ReadonlyMap<string, ShownBody>,
  /** Where it stands on a straight link. */
  share = 0.5,
): MapPoint & { fits: boolean } {
  if (!bend) {
    const { fits } = mapLinkLabelPlacement(source, target, LINK_LABEL_CHIP)
    return { ...alongLink(straightLink(source, target), share), fits }
  }
  const width = Math.min(WIDEST, CHARACTER * shortenMapLinkLabel(label, 60).length + 14)
  const lines = width === WIDEST ? 2 : 1
  const chip = { width: width * scale + 12, height: (lines * LINE + 6) * scale + 8 }
  const spot = mapCurveLabelSpot(mapCurve(source, target, bend), chip, [...bodies.values()])
  return { ...spot, fits: true }
}
