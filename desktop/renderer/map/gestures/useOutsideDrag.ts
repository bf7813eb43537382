import { useEffect, useState } from 'react'
import type { MapStage } from '../stage/MapStage'
import { OutsideDrag } from './OutsideDrag'

/** What the map hears of something that is dragged over it from elsewhere. */
export function useOutsideDrag(stage: MapStage) {
  const [drag] = useState(() => new OutsideDrag(stage))
  useEffect(() => {
    const end = () => drag.end()
    // After the map has heard of its own drops.
    const names = ['dragend', 'drop', 'blur']
    for (const name of names) addEventListener(name, end)
    return () => {
      for (const name of names) removeEventListener(name, end)
    }
  }, [drag])
  return {
    onDragEnter: drag.over,
    onDragOver: drag.over,
    onDragLeave: drag.leave,
    onDrop: drag.drop,
  }
}
