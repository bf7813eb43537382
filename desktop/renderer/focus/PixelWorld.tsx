/*
 * Paints the garden in layers: backdrop, hive, the sign's time, the bee and, after a completed
 * session, the jar. The measured box gives one layout that all layers share, and each still layer
 * has its own canvas, repainted only when its drawing function or size changes. That keeps a
 * passing second from touching the backdrop. The layers are hidden from screen readers, which get
 * one sentence about the scene instead.
 */
import { useCallback, useMemo, useRef } from 'react'
import { clamp } from '../../shared/plain/clamp'
import { drawGrid } from '../avatars/drawGrid'
import text from '../frame/controls/text.module.css'
import { useTimeOfDay } from '../frame/timeOfDay'
import { useSize } from '../frame/useSize'
import { Bee } from './Bee'
import type { WorldPhase } from './BeeFlight'
import { drawBackdrop, type Light, lightOf, SKIES } from './drawBackdrop'
import { digitsWidth, drawDigits } from './drawDigits'
import { HarvestedJar } from './HarvestedJar'
import { clockLabel, jarWord } from './harvestWords'
import { PixelCanvas } from './PixelCanvas'
import styles from './PixelWorld.module.css'
import { HIVE_GRID } from './pictureGrids'
import { PIXEL_PALETTE } from './pixelPalette'
import { type WorldLayout, worldLayout } from './worldLayout'

interface PixelWorldProps {
  phase: WorldPhase
  /** Share of the planned time that has passed. */
  fraction: number
  remainingSeconds: number
  /** Earned by the session that has just been completed. */
  jars?: number
}

/** The garden beside the timer, where a bee works for as long as the researcher does. */
export function PixelWorld({ phase, fraction, remainingSeconds, jars = 0 }: PixelWorldProps) {
  const box = useRef<HTMLDivElement>(null)
  const { width, height } = useSize(box)
  const light = lightOf(useTimeOfDay())
  // Nothing is laid out until the box has a width. After that the layout never gets less than 160
  // by 120, even if the box is smaller, and it stays the same object until the size changes, which
  // the layers' callbacks rely on.
  const layout = useMemo(
    () => (width ? worldLayout(Math.max(160, width), Math.max(120, height)) : undefined),
    [width, height],
  )
  const reading = phase === 'idle' ? '--:--' : clockLabel(remainingSeconds)

  return (
    <div
      ref={box}
      className={styles.world}
      data-phase={phase}
      data-light={light}
      style={{ background: SKIES[light][0] }}
    >
      {layout && (
        <div aria-hidden="true">
          <Backdrop layout={layout} light={light} />
          <Hive layout={layout} />
          <SignFace layout={layout} reading={reading} />
          <Bee layout={layout} phase={phase} fraction={clamp(fraction, 0, 1)} />
          {phase === 'complete' && <HarvestedJar layout={layout} jars={jars} />}
        </div>
      )}
      <p className={text.forSpeech}>{sceneInWords(phase, reading, jars)}</p>
    </div>
  )
}

function Backdrop({ layout, light }: { layout: WorldLayout; light: Light }) {
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => drawBackdrop(context, layout, light),
    [layout, light],
  )
  // The layout lends its width and height; the zeros put the canvas at the world's corner.
  return <PixelCanvas box={{ ...layout, x: 0, y: 0 }} draw={draw} />
}

function Hive({ layout: { hive, cell } }: { layout: WorldLayout }) {
  // Drawn from 0, 0 because the canvas itself is moved to the hive's place.
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => drawGrid(context, HIVE_GRID, 0, 0, cell, PIXEL_PALETTE),
    [cell],
  )
  return <PixelCanvas box={hive} draw={draw} className={styles.hive} />
}

/** The time on the sign: the only part that is painted again with every second. */
function SignFace({ layout, reading }: { layout: WorldLayout; reading: string }) {
  const { cell, face } = layout
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => {
      // Free room counted in cells, so that the digits start on a whole cell. A face of 120 px,
      // cells of 5 px and a reading of 95 px leave 5 cells; half of that rounds to 3, a start at
      // 15 px. A reading wider than the face starts at 0.
      const room = (face.width - digitsWidth(reading, cell)) / cell
      drawDigits(context, reading, Math.max(0, Math.round(room / 2)) * cell, 0, cell)
    },
    [reading, cell, face.width],
  )
  return <PixelCanvas box={face} draw={draw} className={styles.face} />
}

function sceneInWords(phase: WorldPhase, reading: string, jars: number): string {
  const onTable = jars > 0 ? `, with ${jarWord(jars)} on the table` : ''
  // Typed by phase, so a new phase won't compile until it has its sentence here.
  const scenes: Record<WorldPhase, string> = {
    complete: `The bee is home at the hive; the harvest is complete${onTable}.`,
    paused: `The bee is hovering where she was; the session is paused with ${reading} left on the sign.`,
    running: `The bee is out among the flowers; ${reading} left on the sign.`,
    idle: 'The bee is resting by the hive; the sign is blank.',
  }
  return scenes[phase]
}
