import { type RefObject, useEffect, useRef } from 'react'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { BlobLoop } from './BlobLoop'
import { BlobScene } from './BlobScene'
import { isBarVisible } from './barVisibility'
import type { BlobDrawing } from './drawBlob'
import { followBar } from './followBar'

export interface NavBlobProps {
  /** The phase bar: the blob's frame, whose direct child buttons are the phases in their order. */
  bar: RefObject<HTMLElement | null>
  /** The current phase's place among the phases. */
  activeIndex: number
  phaseCount: number
}

type BlobElements = { [Name in keyof BlobDrawing]: RefObject<BlobDrawing[Name] | null> }

/** Runs the blob of one phase bar for as long as it is shown. */
export function useBlobPhysics(
  { bar, activeIndex, phaseCount }: NavBlobProps,
  elements: BlobElements,
): void {
  const running = useRef<{ scene: BlobScene; loop: BlobLoop }>(undefined)
  const shown = useRef(activeIndex)
  const { layer, body, copy, highlight } = elements

  useEffect(() => {
    const drawing = {
      layer: layer.current,
      body: body.current,
      copy: copy.current,
      highlight: highlight.current,
    }
    if (!bar.current || !isComplete(drawing)) return
    const scene = new BlobScene(bar.current, drawing)
    const loop = new BlobLoop(bar.current, scene)
    running.current = { scene, loop }
    const get = () => ({ ...scene.read(), ...loop.read() })
    Object.assign(drawing.layer, { __kwBlob: { get } })
    const leave = followBar(bar.current, scene, loop)
    return () => {
      leave()
      Reflect.deleteProperty(drawing.layer, '__kwBlob')
      running.current = undefined
    }
  }, [bar, layer, body, copy, highlight])

  // biome-ignore lint/correctness/useExhaustiveDependencies: more phases are other places.
  useEffect(() => {
    const previous = shown.current
    shown.current = activeIndex
    const { scene, loop } = running.current ?? {}
    if (!scene || !bar.current || prefersReducedMotion() || !isBarVisible(bar.current)) return
    if (scene.changePhase(previous, activeIndex, performance.now())) loop?.wake()
  }, [bar, activeIndex, phaseCount])
}

const isComplete = (
  drawing: {
    [Name in keyof BlobDrawing]: BlobDrawing[Name] | null
  },
): drawing is BlobDrawing => Object.values(drawing).every(Boolean)
