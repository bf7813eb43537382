import { labelBetweenCards } from '../labelFromAfar'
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

/** World pixels that stay free around a label on a curve. */
const AROUND = 12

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
  const { width, height } = labelBetweenCards(label)
  const chip = { width: width * scale + AROUND, height: height * scale + AROUND }
  const spot = mapCurveLabelSpot(mapCurve(source, target, bend), chip, [...bodies.values()])
  return { ...spot, fits: true }
}
