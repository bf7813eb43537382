/*
 * Holds three switches for how the text is read and hands them out as one memoised object, which
 * changes only when one of them does.
 */
import { useMemo, useState } from 'react'
import { isReading, type Stage } from './stages'

/** How much of the studio stands around the text. */
export function useReadingFrame(stage: Stage) {
  const [isAlone, setAlone] = useState(false)
  const [isReadingOn, setReadingOn] = useState(false)
  const [isCollectionOpen, setCollectionOpen] = useState(false)
  // Set while rendering, so no frame is painted outside reading with the text still alone.
  if (isAlone && !isReading(stage)) setAlone(false)
  return useMemo(
    () => ({
      ...{ isAlone, setAlone, isReadingOn, setReadingOn, isCollectionOpen },
      openCollection: () => setCollectionOpen(true),
      closeCollection: () => setCollectionOpen(false),
    }),
    [isAlone, isReadingOn, isCollectionOpen],
  )
}
