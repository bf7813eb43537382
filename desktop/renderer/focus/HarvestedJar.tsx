/*
 * Places the earned jar, four sparkles and a label over the garden, all measured from the layout's
 * jar box and cell size, so they keep together at any size.
 */
import { type CSSProperties, useCallback } from 'react'
import { clamp } from '../../shared/plain/clamp'
import { drawJar } from './drawJar'
import styles from './HarvestedJar.module.css'
import { jarWord } from './harvestWords'
import { PixelCanvas } from './PixelCanvas'
import type { WorldLayout } from './worldLayout'

/** What a completed session puts on the table, and says over it. */
export function HarvestedJar({ layout, jars }: { layout: WorldLayout; jars: number }) {
  const { cell, jar, width } = layout
  // Kept the same between renders, because PixelCanvas paints again whenever it is given another
  // function.
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => drawJar(context, 0, 0, jar.scale),
    [jar.scale],
  )
  const sparkles: [left: number, top: number][] = [
    [jar.x - cell, jar.y + 3 * cell],
    [jar.x + jar.width + cell, jar.y + 6 * cell],
    [jar.x + Math.round(0.5 * jar.width), jar.y - 2 * cell],
    [jar.x + Math.round(0.2 * jar.width), jar.y - 4 * cell],
  ]
  const labelWidth = Math.min(width, 46 * cell)
  // Centred over the jar, but held inside the world. With a width of 850, a label of 230 and a jar
  // 60 wide at 740, the centre would put it at 655; the limit makes that 620.
  const labelPlace = {
    left: clamp(Math.round(jar.x + (jar.width - labelWidth) / 2), 0, width - labelWidth),
    top: Math.max(cell, jar.y - 10 * cell),
    width: labelWidth,
  }
  return (
    <>
      <PixelCanvas box={jar} draw={draw} className={styles.jar} />
      {sparkles.map(([left, top], index) => (
        <span
          key={`${left} ${top}`}
          className={styles.sparkle}
          style={
            {
              '--side': `${Math.max(2, Math.round(0.6 * cell))}px`,
              left,
              top,
              animationDelay: `${120 + 90 * index}ms`,
            } as CSSProperties
          }
        />
      ))}
      <p className={styles.label} style={labelPlace}>
        <span>
          Harvest complete
          {jars > 0 && <small>+{jarWord(jars)}</small>}
        </span>
      </p>
    </>
  )
}
