import { type DragEvent, useState } from 'react'

/**
 * For a part that takes one type of what is dragged: `data-over` is there while that is over it, and the text of it is
 * handed over when it is dropped. Without `take`, nothing is taken.
 */
export function useDropOf(type: string, take: ((text: string) => void) | false | undefined) {
  const [isOver, setOver] = useState(false)
  if (!take) return {}
  return {
    'data-over': isOver || undefined,
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(type)) return
      event.preventDefault()
      event.dataTransfer.dropEffect = 'move'
      setOver(true)
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      if (!currentTarget.contains(relatedTarget as Node | null)) setOver(false)
    },
    onDrop(event: DragEvent) {
      setOver(false)
      if (!event.dataTransfer.types.includes(type)) return
      event.preventDefault()
      // It may lie in a part that would take it too.
      event.stopPropagation()
      take(event.dataTransfer.getData(type))
    },
  }
}
