/*
 * Steps the blob in frames of a sixtieth of a second and checks where it ends and how fast it got.
 * One helper repeats the same inputs; another hands each step of a sweep the segment's model and
 * the place it came from. Bounds are loose where contact decides the result, and exact where a
 * rule of the code fixes it. The sweep's clock and the resting places are asked directly, without
 * a step.
 */
import { expect, test } from 'vitest'
import { MAX_SPEED } from './blobShape'
import { adoptBand, bandFromRects } from './navBand'
import { isNavIntent, type PillTarget, pillAt, pillSweep, retargetPill } from './pill'
import { BLOB_RADIUS, type BlobInputs, type BlobState, createBlob, stepBlob } from './stepBlob'

const bar: BlobInputs = { width: 600, midY: 16, radius: BLOB_RADIUS }
const FRAME = 1000 / 60

/** The blob after some frames in which nothing else changes, and its highest speed. */
function after(frames: number, blob: BlobState, inputs: Partial<BlobInputs> = {}) {
  let fastest = 0
  let now = blob
  for (let i = 0; i < frames; i++) {
    now = stepBlob(now, { ...bar, ...inputs }, FRAME / 1000)
    fastest = Math.max(fastest, Math.abs(now.vx))
  }
  return { ...now, fastest }
}

const still = (x: number, y = 16) => ({ x, y, vx: 0, vy: 0 })

test('left alone it stays and sleeps', () => {
  expect(after(60, createBlob(300))).toMatchObject({ x: 300, awake: false, wrapping: false })
})

test('it gets out of the way of the pointer, until that has pressed for long', () => {
  const shy = after(30, createBlob(300), { pointer: still(290) })
  expect(shy.x).toBeGreaterThan(304)
  expect(shy.fastest).toBeLessThanOrEqual(MAX_SPEED)
  // One more than the 20 steps for which the blob is moved clear of the pointer. At 21 that stops,
  // so it ends nearer to the pointer; without a pointer the count falls by 3, to 18.
  const crowded = { ...createBlob(300), pressed: 21 }
  const [yielding, holding] = [crowded, createBlob(300)].map(
    (blob) => after(1, blob, { pointer: still(299.9) }).x,
  )
  expect(yielding).toBeLessThan(Number(holding))
  expect(after(1, crowded).pressed).toBe(18)
})

test('past an end it comes in at the other', () => {
  const leaving = { ...createBlob(-6), vx: -300 }
  const { x, wrapping } = after(1, leaving)
  expect(x).toBeGreaterThan(580)
  expect(wrapping).toBe(true)
  // A slow blob passes over at half of 0.9 radii, which is 4.95 pixels. From 604 it ends about 3.9
  // past the end and stays; from 606 about 5.9 past, and comes in at 5.9.
  expect(after(1, createBlob(604)).x).toBeGreaterThan(590)
  expect(after(1, createBlob(606)).x).toBeLessThan(10)
})

const sweep: PillTarget = { fromX: 100, toX: 400, y: 16, halfW: 40, halfH: 12, sameRow: true }

/** The blob when the segment has swept past or into it. */
function swept(target: PillTarget, x: number) {
  const plan = retargetPill(undefined, target, 0)
  let blob = createBlob(x)
  let fastest = 0
  // Runs on past the sweep's 260 ms, so the last steps have no segment to meet.
  for (let now = FRAME; now < 400; now += FRAME) {
    const { model, from } = pillSweep(plan, now - FRAME, now)
    blob = stepBlob(blob, { ...bar, pill: model, pillFrom: from }, FRAME / 1000)
    fastest = Math.max(fastest, Math.abs(blob.vx))
  }
  return { ...blob, fastest }
}

test('the segment shoves it, however fast, and only within its row', () => {
  const shoved = swept(sweep, 250)
  expect(shoved.x).toBeGreaterThan(260)
  expect(shoved.fastest).toBeGreaterThan(50)
  expect(shoved.fastest).toBeLessThanOrEqual(220)
  expect(swept({ ...sweep, sameRow: false }, 250).x).toBe(250)
  // In one frame the segment jumps from 40 to 560. With a reach of 40 + 11 it touches 300 from
  // neither place, so a speed other than 0 shows that the way between counts.
  const pill = { ...sweep, x: 560, vx: 20_000, progress: 1, active: true }
  const struck = stepBlob(createBlob(300), { ...bar, pill, pillFrom: 40 }, FRAME / 1000)
  expect(struck.vx).not.toBe(0)
})

test('a sweep begins fast, ends after 260 ms, and turns where it is', () => {
  const plan = retargetPill(undefined, sweep, 1000)
  expect(pillAt(plan, 1000)).toMatchObject({ x: 100, vx: (3 * 300) / 0.26 })
  expect(pillAt(plan, 1260)).toBeUndefined()
  const back = retargetPill(plan, { ...sweep, fromX: 400, toX: 100 }, 1100)
  expect(back.fromX).toBe(pillAt(plan, 1100)?.x)
  // A step that straddles the end still gets a last model at 400; one that begins at the end gets
  // none.
  expect(pillSweep(plan, 1250, 1270)).toMatchObject({ model: { x: 400, progress: 1 }, done: true })
  expect(pillSweep(plan, 1260, 1276)).toEqual({ done: true })
  expect([isNavIntent(2499, 1000), isNavIntent(2500, 1000)]).toEqual([true, false])
})

test('what cannot be counted with changes nothing, or begins afresh', () => {
  const blob = { ...createBlob(300), vx: 100 }
  for (const seconds of [Number.NaN, -1]) expect(stepBlob(blob, bar, seconds).x).toBe(300)
  expect(stepBlob(blob, bar, 10)).toEqual(stepBlob(blob, bar, 0.032))
  // Without a usable speed the blob begins afresh where it was; without a usable place, at half
  // the width, 600 / 2. Both come to 300 here.
  expect(stepBlob({ ...blob, vx: Number.NaN }, bar, 0.01)).toEqual(createBlob(300))
  expect(stepBlob({ ...blob, x: Number.NaN }, bar, 0.01)).toEqual(createBlob(300))
})

test('it rests between two buttons, or beside them', () => {
  const box = (left: number, top = 4, width = 80) => ({ left, top, width, height: 24 })
  const frame = { left: 0, top: 0, width: 300, height: 32 }
  const band = bandFromRects(frame, [box(10), box(100), box(10, 40)])
  // 95 is the middle of the gap from 90 to 100, 5 that of the space before the first button, 240
  // that from 180 to 300. The button in the second row adds none.
  expect(band).toMatchObject({ midY: 16, homes: [95, 5, 240] })
  expect(band?.tabs.map(({ row }) => row)).toEqual([0, 0, 1])
  expect(bandFromRects(frame, [])).toBeUndefined()
  const full = bandFromRects(frame, [box(2, 4, 296)])
  if (!band || !full) throw new Error('There is a bar.')
  expect(full.homes).toEqual([])
  expect(adoptBand(createBlob(), full, false).x).toBe(150)
  expect(adoptBand(createBlob(), band, false).x).toBe(95)
  const [placed, lost] = [createBlob(500), createBlob(700)]
  expect(adoptBand(placed, band, true)).toBe(placed)
  expect(adoptBand(lost, band, true).x).toBe(300)
})
