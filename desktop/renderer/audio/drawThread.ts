/*
 * Draws a recording as a thread coloured by voice, with a bead at the place that is playing.
 * `paintThread` does the costly part once, on a canvas of its own; `drawThread` then copies that
 * picture for each frame, full where it has been heard and faint beyond, and sets the bead on top.
 * Shapes are in layout pixels and copies in device pixels, so the picture travels with the size
 * and ratio it was painted at.
 */
import type { Voice } from '../../shared/speakers/voiceRoles'
import type { ThreadColumn } from './threadColumns'

/** Layout pixels beyond either end of the thread, for the bead and its halo. */
export const THREAD_MARGIN = 17

/**
 * Undefined stands for a pause, in which nobody speaks.
 */
type Speaker = Voice | undefined

interface ThreadLook {
  /** Layout pixels. */
  width: number
  height: number
  /** Device pixels to a layout pixel. */
  ratio: number
  slim: boolean
  /**
   * A column's index is its x in layout pixels.
   */
  columns: readonly ThreadColumn[]
  colours: Record<Voice | 'paper', string>
}

export interface Thread extends Omit<ThreadLook, 'columns'> {
  /** The whole of it, painted once: each frame only shows it again. */
  picture: HTMLCanvasElement
}

interface Bead {
  /** Layout pixels: what lies before it has been heard. */
  x: number
  voice: Speaker
  /** 0 to 1. */
  loud: number
}

const STILL_TO_HEAR = 0.36
/**
 * Multiplies with the opacity above: a pause still to be heard shows at 0.7 × 0.36, about 0.25.
 */
const NOBODY = 0.7

/** The outline of what each voice says, and of the pauses; neighbours meet without a gap. */
function threadPaths(columns: readonly ThreadColumn[], middle: number) {
  const paths = new Map<Speaker, Path2D>()
  const last = columns.length - 1
  // A run ends on the first column of the next voice, so both outlines share that x. With voices A
  // A B B B the runs are 0 to 2 and 2 to 4. Fewer than two columns give no outline.
  for (let from = 0; from < last; ) {
    const voice = columns[from]?.voice
    let to = from + 1
    while (to < last && columns[to]?.voice === voice) to++
    const path = paths.get(voice) ?? new Path2D()
    const halves = columns.slice(from, to + 1).map(({ half }) => half)
    path.moveTo(from, middle)
    for (const [index, half] of halves.entries()) path.lineTo(from + index, middle - half)
    // Back along the lower edge from right to left. `reverse` changes `halves` in place, so the
    // upper edge has to be drawn before.
    for (const [index, half] of halves.reverse().entries()) path.lineTo(to - index, middle + half)
    path.closePath()
    paths.set(voice, path)
    from = to
  }
  return paths
}

export function paintThread({ columns, ...look }: ThreadLook): Thread {
  const { width, height, ratio, colours } = look
  const picture = document.createElement('canvas')
  const context = resize(picture, width, height, ratio)
  context.setTransform(ratio, 0, 0, ratio, 0, 0)
  for (const [voice, path] of threadPaths(columns, height / 2)) {
    context.globalAlpha = voice ? 1 : NOBODY
    context.fillStyle = colours[voice ?? 'interviewer']
    context.fill(path)
  }
  return { ...look, picture }
}

export function drawThread(canvas: HTMLCanvasElement, thread: Thread, bead: Bead): void {
  const { width, height, ratio, picture } = thread
  const context = resize(canvas, width + 2 * THREAD_MARGIN, height, ratio)
  // A canvas that kept its size also kept the last frame and its transform. Without this reset,
  // clearing and copying would be scaled and shifted.
  context.setTransform(1, 0, 0, 1, 0, 0)
  context.clearRect(0, 0, canvas.width, canvas.height)
  const heard = bead.x * ratio
  const margin = Math.round(THREAD_MARGIN * ratio)
  // Copies a slice of the picture, in device pixels. At ratio 2, a bead at 100 on a thread 300
  // wide gives 0 to 200 in full and 200 to 600 faint, both moved right by 34.
  const show = (from: number, to: number, opacity: number) => {
    if (to <= from) return
    context.globalAlpha = opacity
    const area = [from, 0, to - from, picture.height] as const
    context.drawImage(picture, ...area, margin + from, 0, to - from, picture.height)
  }
  show(0, heard, 1)
  show(heard, picture.width, STILL_TO_HEAR)
  // From here x is 0 at the start of the thread, in layout pixels, as the bead expects.
  context.setTransform(ratio, 0, 0, ratio, margin, 0)
  drawBead(context, thread, bead)
}

function resize(canvas: HTMLCanvasElement, width: number, height: number, ratio: number) {
  const [columns, rows] = [Math.round(width * ratio), Math.round(height * ratio)]
  // Setting a size clears a canvas and resets its context even when the number is the same, so it
  // is set only on a change.
  if (canvas.width !== columns) canvas.width = columns
  if (canvas.height !== rows) canvas.height = rows
  return canvas.getContext('2d') as CanvasRenderingContext2D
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
  // At full loudness the halo reaches 5.5 + 1 + 10 = 16.5 pixels, just within THREAD_MARGIN.
  disc(radius + 1 + loud * (slim ? 5 : 10))
  context.fill()
  context.globalAlpha = 1
  disc(radius)
  context.fill()
  context.strokeStyle = colours.paper
  context.lineWidth = slim ? 1.5 : 2
  context.stroke()
}
