import { useEffect, useLayoutEffect, useState } from 'react'
import { READING_PRESETS, type ReadingPreset } from '../../../transcript/readingTypography'
import type { ReaderPane } from '../ReaderPane'

/** Pixels of text at the comfortable size, and of labels, that the text's area needs for both. */
const TEXT = 416
const LABELS = 186

const marginMin = (scale: number): number => Math.round(TEXT * scale) + LABELS

/** Whether there is room for labels and notes beside the text. */
export function useWideText(pane: ReaderPane, size: ReadingPreset): boolean {
  const [isWide, setWide] = useState(false)
  const isLoaded = pane.material.transcript.value !== undefined
  // biome-ignore lint/correctness/useExhaustiveDependencies: the area is there once the text is.
  useLayoutEffect(() => {
    const { area } = pane
    if (!area) return
    const least = marginMin(READING_PRESETS[size].size / 16)
    const measure = () => area.clientWidth > 0 && setWide(area.clientWidth >= least)
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(area)
    return () => observer.disconnect()
  }, [pane, size, isLoaded])
  useEffect(() => {
    pane.isWide = isWide
  }, [pane, isWide])
  return isWide
}
