import { clamp } from '../../../shared/plain/clamp'
import {
  type BlobShape,
  cloneShape,
  createShape,
  MAX_SPEED,
  SHAPE_SLEEP_ENERGY,
  type ShapePush,
  shapeEnergy,
  shapeIsFinite,
  stepShape,
} from './blobShape'
import { meetPill } from './meetPill'
import { meetPointer, POINTER_CLEARANCE, type Pointer } from './meetPointer'
import type { PillModel } from './pill'

/** Pixels. */
export const BLOB_RADIUS = 11
/** Seconds: a long pause between two frames never makes the blob jump. */
const MAX_STEP = 0.032
/** Pixels a second, below which the blob counts as still. */
export const IDLE_SLEEP_SPEED = 2

const IDLE_WAKE_FORCE = 6
/** Factor on the speed per sixtieth of a second. */
const DAMPING = 0.9
const MAX_CONTACT_SPEED = 220
/** Pixels per sixtieth of a second by which the blob gets out of what it is in. */
const CORRECTION_STEP = 6
const EDGE_COMPRESSION = 260
/** Steps of pressing after which the blob no longer holds the pointer off. */
const POINTER_YIELD_FRAMES = 20
/** Blob radii past an end at which it comes in at the other one; half as far when it is slow. */
const WRAP_TRANSITION = 0.9

/** A soft body that moves along the phase bar, and only along it. */
export interface BlobState {
  x: number
  vx: number
  /** Steps in a row in which the pointer pressed on it. */
  pressed: number
  /** It overlaps an end, and shows at the other one too. */
  wrapping: boolean
  awake: boolean
  shape: BlobShape
}

export interface BlobInputs {
  /** Of the bar, and the height at which the blob moves. */
  width: number
  midY: number
  radius: number
  pointer?: Pointer
  pill?: PillModel
  /** Where the segment stood when the step began. */
  pillFrom?: number
}

export const createBlob = (x = 0): BlobState => ({
  x,
  vx: 0,
  pressed: 0,
  wrapping: false,
  awake: false,
  shape: createShape(),
})

/** The blob some seconds later. */
export function stepBlob(blob: BlobState, inputs: BlobInputs, seconds: number): BlobState {
  const dt = Number.isFinite(seconds) ? clamp(seconds, 0, MAX_STEP) : 0
  const { radius, midY } = inputs
  const width = inputs.width > 0 ? inputs.width : 4 * radius
  const pointer = isPlaced(inputs.pointer) ? inputs.pointer : undefined
  const pill = isMoving(inputs.pill) ? inputs.pill : undefined
  const body = { ...blob, midY, radius }

  const meeting = meetPointer(body, pointer)
  const pillFrom = Number.isFinite(inputs.pillFrom) ? inputs.pillFrom : undefined
  const contact = pill && meetPill(body, pill, pillFrom ?? pill.x - pill.vx * dt)
  const end = meetEnds(blob.x, width, radius)
  const drive = meeting.push + end.push

  const next = { x: blob.x, vx: blob.vx + drive * dt }
  if (contact) {
    next.vx += contact.push * dt
    next.vx = contact.side * Math.min(next.vx * contact.side, MAX_CONTACT_SPEED)
  }
  next.vx = clamp(next.vx * DAMPING ** (dt * 60), -MAX_SPEED, MAX_SPEED)
  next.x += next.vx * dt
  const correction = CORRECTION_STEP * Math.min(dt * 60, 1)
  if (pill) leavePill(next, pill, radius, correction)
  const held = pointer !== undefined && isHeld(next, pointer, inputs)
  if (held && blob.pressed <= POINTER_YIELD_FRAMES) leavePointer(next, pointer, inputs, correction)
  passEnd(next, width, radius)

  const { x, vx } = next
  const pushes = { impact: contact?.strike, pointer: meeting.dent, edge: end.squash }
  const shape = stepShape(cloneShape(blob.shape), { radius, vx, ...pushes }, dt)
  if (![x, vx].every(Number.isFinite) || !shapeIsFinite(shape)) {
    return createBlob(clamp(blob.x, 0, width) || width / 2)
  }
  return {
    x,
    vx,
    shape,
    pressed: meeting.presses || held ? blob.pressed + 1 : Math.max(0, blob.pressed - 3),
    wrapping: x - radius < 0 || x + radius > width,
    awake:
      Math.abs(vx) >= IDLE_SLEEP_SPEED ||
      shapeEnergy(shape) > SHAPE_SLEEP_ENERGY ||
      meeting.dent !== undefined ||
      Math.abs(drive) > IDLE_WAKE_FORCE ||
      contact !== undefined ||
      x < 0 ||
      x > width,
  }
}

type Motion = Pick<BlobState, 'x' | 'vx'>

const isPlaced = (pointer?: Pointer) => Number.isFinite(pointer?.x) && Number.isFinite(pointer?.y)

/** Only a segment that sweeps within the first row touches the blob. */
const isMoving = (pill?: PillModel) =>
  pill?.active === true && Number.isFinite(pill.x) && Number.isFinite(pill.vx)

/** An end of the bar holds back what goes past it. */
function meetEnds(x: number, width: number, radius: number): { push: number; squash?: ShapePush } {
  const [left, right] = [radius - x, x + radius - width]
  const overlap = left > 0.5 ? left : right
  if (overlap <= 0.5) return { push: 0 }
  const inwards = left > 0.5 ? 1 : -1
  return {
    push: (inwards * EDGE_COMPRESSION * overlap) / radius,
    squash: { nx: inwards, ny: 0, strength: Math.min(overlap / (2 * radius), 1) },
  }
}

/** Towards a place outside of what the blob is in, and no longer into it. */
function leaveTowards(motion: Motion, place: number, most: number): void {
  if ((place - motion.x) * motion.vx < 0) motion.vx = 0
  motion.x = clamp(place, motion.x - most, motion.x + most)
}

function leavePill(motion: Motion, pill: PillModel, radius: number, most: number): void {
  const reach = pill.halfW + radius
  if (Math.abs(motion.x - pill.x) >= reach) return
  const way = Math.abs(pill.vx) > 1 ? pill.vx : motion.x - pill.x
  leaveTowards(motion, pill.x + (way >= 0 ? reach : -reach), most)
}

/** How near the pointer may come, along the bar. */
function reachOf({ y }: Pointer, { midY, radius }: BlobInputs): number {
  return Math.sqrt(Math.max(0, (radius + POINTER_CLEARANCE) ** 2 - (midY - y) ** 2))
}

const isHeld = ({ x }: Motion, pointer: Pointer, inputs: BlobInputs) =>
  Math.abs(x - pointer.x) < reachOf(pointer, inputs)

function leavePointer(motion: Motion, pointer: Pointer, inputs: BlobInputs, most: number): void {
  const reach = reachOf(pointer, inputs)
  const side = motion.x - pointer.x || pointer.vx
  leaveTowards(motion, pointer.x + (side >= 0 ? reach : -reach), most)
}

/** Past an end it comes in at the other one: the bar is a ring. */
function passEnd(motion: Motion, width: number, radius: number): void {
  const past = Math.max(-motion.x, motion.x - width)
  const far = WRAP_TRANSITION * radius
  if (past < (Math.abs(motion.vx) < 8 ? far / 2 : far)) return
  motion.x += motion.x < 0 ? width : -width
}
