import type { ThreadColumn } from './threadColumns'
import type { Voice } from './voiceTurns'

/** Layout pixels beyond either end of the thread, for the bead and its halo. */
export const THREAD_MARGIN = 17

type Speaker = Voice | undefined

export interface Thread {
  /** Layout pixels. */
  width: number
  height: number
  /** Device pixels to a layout pixel. */
  ratio: number
  slim: boolean
  paths: ReadonlyMap<Speaker, Path2D>
  colours: Record<Voice | 'paper', string>
}

export interface Bead {
  /** Layout pixels: what lies before it has been heard. */
  x: number
  voice: Speaker
  /** 0 to 1. */
  loud: number
}

const STILL_TO_HEAR = 0.36
const NOBODY = 0.7

/** The outline of what each voice says, and of the pauses; neighbours meet without a gap. */
export function threadPaths(columns: readonly ThreadColumn[], middle: number) {
  const paths = new Map<Speaker, Path2D>()
  const last = columns.length - 1
  for (let from = 0; from < last; ) {
    const voice = columns[from]?.voice
    let to = from + 1
    while (to < last && columns[to]?.voice === voice) to++
    const path = paths.get(voice) ?? new Path2D()
    const halves = columns.slice(from, to + 1).map(({ half }) => half)
    path.moveTo(from, middle)
    for (const [index, half] of halves.entries()) path.lineTo(from + index, middle - half)
    for (const [index, half] of halves.reverse().entries()) path.lineTo(to - index, middle + half)
    path.closePath()
    paths.set(voice, path)
    from = to
  }
  return paths
}

export function drawThread(canvas: HTMLCanvasElement, thread: Thread, bead: Bead): void {
  const context = canvas.getContext('2d')
  if (!context) return
  const { width, height, ratio } = thread
  const size = { width: width + 2 * THREAD_MARGIN, height }
  const [pixelWidth, pixelHeight] = [size.width, size.height].map((side) =>
    Math.round(side * ratio),
  )
  if (canvas.width !== pixelWidth || canvas.height !== pixelHeight) {
    Object.assign(canvas, { width: pixelWidth, height: pixelHeight })
  }
  context.setTransform(ratio, 0, 0, ratio, THREAD_MARGIN * ratio, 0)
  context.clearRect(-THREAD_MARGIN, 0, size.width, height)
  fillBetween(context, thread, 0, bead.x, 1)
  fillBetween(context, thread, bead.x, width, STILL_TO_HEAR)
  drawBead(context, thread, bead)
}

function fillBetween(
  context: CanvasRenderingContext2D,
  { height, paths, colours }: Thread,
  from: number,
  to: number,
  opacity: number,
): void {
  context.save()
  context.beginPath()
  context.rect(from, 0, to - from, height)
  context.clip()
  for (const [voice, path] of paths) {
    context.globalAlpha = voice ? opacity : opacity * NOBODY
    context.fillStyle = colours[voice ?? 'interviewer']
    context.fill(path)
  }
  context.restore()
}

/** It swells with the sound. */
function drawBead(
  context: CanvasRenderingContext2D,
  { height, slim, colours }: Thread,
  { x, voice, loud }: Bead,
): void {
  const radius = slim ? 4 : 5.5
  const disc = (size: number) => {
    context.beginPath()
    context.arc(x, height / 2, size, 0, 2 * Math.PI)
  }
  context.fillStyle = colours[voice ?? 'participant']
  context.globalAlpha = 0.18
  disc(radius + 1 + loud * (slim ? 5 : 10))
  context.fill()
  context.globalAlpha = 1
  disc(radius)
  context.fill()
  context.strokeStyle = colours.paper
  context.lineWidth = slim ? 1.5 : 2
  context.stroke()
}
