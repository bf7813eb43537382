import { clamp } from '../../../shared/plain/clamp'
import { ANGLES, around, POINT_COUNT, REST_ASYMMETRY } from './restOutline'

/** Per second squared: how a radius is pulled to its target, and to the deformation beside it. */
const SHAPE_SPRING = 320
const SURFACE_TENSION = 190
/** Factors per sixtieth of a second, on every speed and on what differs from the common swelling. */
const POINT_DAMPING = 0.9
const WOBBLE_DAMPING = 0.93

/** Pixels a second, at which the blob is stretched most; it never moves faster. */
export const MAX_SPEED = 400

// How far each cause moves the outline, as a share of the radius.
const VELOCITY_STRETCH = 0.17
const IMPACT_SQUASH = 0.17
const POINTER_INDENT = 0.14
const EDGE_SQUASH = 0.2
const PRESSURE_BULGE = 0.05
const MAX_DEFORMATION = 0.28

const HIGHLIGHT_LAG = 16
const HIGHLIGHT_REST_X = -0.3
const HIGHLIGHT_REST_Y = -0.32

/** At this energy and below, the outline counts as still. */
export const SHAPE_SLEEP_ENERGY = 0.004

/** An outline as springs around the middle. */
export interface BlobShape {
  /** Radii as shares of the blob's own, and their speeds per second. */
  r: number[]
  rv: number[]
  /** The highlight's place from the middle in pixels, and its speed. */
  hx: number
  hy: number
  hvx: number
  hvy: number
}

export interface ShapePush {
  /** A direction of length 1. */
  nx: number
  ny: number
  /** From 0 to 1. */
  strength: number
}

export interface ShapeInputs {
  radius: number
  /** Pixels a second to the right. */
  vx: number
  /** From the moving segment towards the blob. */
  impact?: ShapePush
  /** From the blob towards the pointer. */
  pointer?: ShapePush
  /** From an end of the bar into it. */
  edge?: ShapePush
}

export const createShape = (): BlobShape => ({
  r: [...REST_ASYMMETRY],
  rv: REST_ASYMMETRY.map(() => 0),
  hx: 0,
  hy: 0,
  hvx: 0,
  hvy: 0,
})

export const cloneShape = (shape: BlobShape): BlobShape => ({
  ...shape,
  r: [...shape.r],
  rv: [...shape.rv],
})

export const shapeIsFinite = ({ r, rv, hx, hy, hvx, hvy }: BlobShape): boolean =>
  [...r, ...rv, hx, hy, hvx, hvy].every(Number.isFinite)

export const shapeEnergy = ({ r, rv }: BlobShape): number =>
  REST_ASYMMETRY.reduce(
    (most, rest, i) => Math.max(most, Math.abs(around(r, i) - rest), Math.abs(around(rv, i)) / 60),
    0,
  )

/** Moves the outline on by some seconds, in place. */
export function stepShape(shape: BlobShape, inputs: ShapeInputs, dt: number): BlobShape {
  const damping = POINT_DAMPING ** (dt * 60)
  const wobble = WOBBLE_DAMPING ** (dt * 60)
  const deformed = shape.r.map((radius, i) => radius - around(REST_ASYMMETRY, i))
  const speeds = targets(inputs).map((target, i) => {
    const beside = (around(deformed, i - 1) + around(deformed, i + 1)) / 2
    const pull =
      SHAPE_SPRING * (target - around(shape.r, i)) +
      SURFACE_TENSION * (beside - around(deformed, i))
    return (around(shape.rv, i) + pull * dt) * damping
  })
  const mean = speeds.reduce((sum, speed) => sum + speed, 0) / POINT_COUNT
  shape.rv = speeds.map((speed) => mean + (speed - mean) * wobble)
  shape.r = shape.r.map((radius, i) => withinReach(radius + around(shape.rv, i) * dt, i))
  moveHighlight(shape, inputs, dt, damping)
  return shapeIsFinite(shape) ? shape : Object.assign(shape, createShape())
}

const speedShare = ({ vx }: ShapeInputs) => clamp(vx / MAX_SPEED, -1, 1)

const withinReach = (radius: number, i: number) => {
  const rest = around(REST_ASYMMETRY, i)
  return clamp(radius, rest - MAX_DEFORMATION, rest + MAX_DEFORMATION)
}

/** The radii that the present speed and pushes ask for. */
function targets(inputs: ShapeInputs): number[] {
  const { vx, impact, pointer, edge } = inputs
  const stretch = VELOCITY_STRETCH * Math.abs(speedShare(inputs))
  const pressure = Math.max(impact?.strength ?? 0, edge?.strength ?? 0)
  const pressed = impact ?? edge
  return ANGLES.map((angle, i) => {
    let target = around(REST_ASYMMETRY, i) + stretch * Math.cos(vx >= 0 ? angle : angle - Math.PI)
    if (impact) {
      const along = alongside(angle, impact)
      // The far side swells a little.
      target += IMPACT_SQUASH * impact.strength * along * (along < 0 ? 1 : 0.35)
    }
    if (pointer) {
      target -= POINTER_INDENT * pointer.strength * Math.max(0, alongside(angle, pointer)) ** 2
    }
    if (edge) target += EDGE_SQUASH * edge.strength * Math.min(0, alongside(angle, edge))
    if (pressed) target += PRESSURE_BULGE * pressure * Math.abs(across(angle, pressed))
    return withinReach(target, i)
  })
}

/** How far a direction goes with a push, and how far it goes past it. */
const alongside = (angle: number, { nx, ny }: ShapePush) => Math.cos(angle - Math.atan2(ny, nx))
const across = (angle: number, { nx, ny }: ShapePush) => Math.sin(angle - Math.atan2(ny, nx))

/** It lies up to the left, and slides back as the blob moves. */
function moveHighlight(shape: BlobShape, inputs: ShapeInputs, dt: number, damping: number): void {
  const x = (HIGHLIGHT_REST_X - speedShare(inputs) * 0.22) * inputs.radius
  const y = HIGHLIGHT_REST_Y * inputs.radius
  shape.hvx = (shape.hvx + (x - shape.hx) * HIGHLIGHT_LAG * dt) * damping
  shape.hvy = (shape.hvy + (y - shape.hy) * HIGHLIGHT_LAG * dt) * damping
  shape.hx += shape.hvx * dt
  shape.hy += shape.hvy * dt
}
