import { useLayoutEffect, useRef } from 'react'
import { drawJar } from './drawJar'
import styles from './Jar.module.css'
import { gridSize, JAR_GRID } from './pictureGrids'

/** Shown at half of it, for screens with finer pixels. */
const SCALE = 4
const { width, height } = gridSize(JAR_GRID)

/** A small jar, with honey up to a share of its height. */
export function Jar({ fill = 1 }: { fill?: number }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const context = canvas.current?.getContext('2d')
    if (context) drawJar(context, 0, 0, SCALE, fill)
  }, [fill])
  return (
    <span aria-hidden="true" className={styles.jar}>
      <canvas ref={canvas} width={width * SCALE} height={height * SCALE} />
    </span>
  )
}
