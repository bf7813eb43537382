import { clamp } from '../../shared/plain/clamp'
import type { MapPoint } from './MapGraph'

/** A world point shows at the camera's own place plus the point times the scale, in viewport pixels. */
export interface MapCamera extends MapPoint {
  scale: number
}

export interface ScaleRange {
  min: number
  max: number
}

/** What a camera looks at: a centre and the sides around it. */
export interface MapBox extends MapPoint {
  width: number
  height: number
}

export const ZOOM_RANGE: ScaleRange = { min: 0.15, max: 2 }
export const FIT_RANGE: ScaleRange = { min: 0.15, max: 1.05 }

/** Viewport pixels around a map that is fitted into it. */
const MARGIN = 36

export const inWorld = ({ x, y }: MapPoint, camera: MapCamera): MapPoint => ({
  x: (x - camera.x) / camera.scale,
  y: (y - camera.y) / camera.scale,
})

/** The box around several others. */
export function boxAround(boxes: readonly MapBox[]): MapBox {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  for (const { x, y, width, height } of boxes) {
    left = Math.min(left, x - width / 2)
    right = Math.max(right, x + width / 2)
    top = Math.min(top, y - height / 2)
    bottom = Math.max(bottom, y + height / 2)
  }
  return { x: (left + right) / 2, y: (top + bottom) / 2, width: right - left, height: bottom - top }
}

/** Shows all of the bodies, in the middle, or from their start on where they are too large for that. */
export function fitMap(
  bodies: readonly MapBox[],
  width: number,
  height: number,
  range: ScaleRange = FIT_RANGE,
  fromStart = false,
): MapCamera {
  if (!bodies.length || width <= 0 || height <= 0) return { x: 0, y: 0, scale: 1 }
  const box = boxAround(bodies)
  const [roomX, roomY] = [width - 2 * MARGIN, height - 2 * MARGIN]
  const scale = clamp(Math.min(roomX / box.width, roomY / box.height), range.min, range.max)
  const along = (centre: number, size: number, view: number, room: number) =>
    fromStart && size * scale > room
      ? MARGIN - (centre - size / 2) * scale
      : view / 2 - centre * scale
  return {
    x: along(box.x, box.width, width, roomX),
    y: along(box.y, box.height, height, roomY),
    scale,
  }
}

/** The world point under this viewport point stays under it. */
export function zoomMap(
  camera: MapCamera,
  factor: number,
  x: number,
  y: number,
  { min, max }: ScaleRange = ZOOM_RANGE,
): MapCamera {
  const scale = clamp(camera.scale * factor, min, max)
  const ratio = scale / camera.scale
  return { x: x - (x - camera.x) * ratio, y: y - (y - camera.y) * ratio, scale }
}

/** Moves the view just far enough to show a body, or to its middle if it is larger than the view. */
export function panToRevealMapBody(
  camera: MapCamera,
  body: MapBox,
  width: number,
  height: number,
  margin = 44,
): MapCamera {
  const along = (start: number, centre: number, size: number, view: number) => {
    const middle = start + centre * camera.scale
    const half = (size * camera.scale) / 2
    if (2 * half > view - 2 * margin) return view / 2 - middle
    return Math.max(0, margin - (middle - half)) + Math.min(0, view - margin - (middle + half))
  }
  return {
    x: camera.x + along(camera.x, body.x, body.width, width),
    y: camera.y + along(camera.y, body.y, body.height, height),
    scale: camera.scale,
  }
}
