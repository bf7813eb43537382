import { type RefObject, useLayoutEffect, useRef } from 'react'
import { edgeKey } from '../linkKey'
import type { MapStage } from '../stage/MapStage'

/**
 * Whoever comes to something by keyboard sees it. When a node or a link goes with the focus on it, the map takes that
 * over. Answers what to call with whatever gets the focus, and without anything once that has left.
 */
export function useFocusOnMap(stage: MapStage, viewport: RefObject<HTMLElement | null>) {
  const isInside = useRef(false)
  /** What had the focus when the window was left for another program, and gets it again with the window. */
  const kept = useRef<Element>(null)
  // Leaving by hand is a blur; a button that was taken away is not.
  useLayoutEffect(() => {
    const { activeElement, body } = document
    const isLost = activeElement === body || activeElement?.hasAttribute('inert')
    if (isInside.current && isLost) viewport.current?.focus({ preventScroll: true })
  })
  return (focused?: Element) => {
    isInside.current = focused !== undefined
    const isBack = focused === kept.current
    kept.current = focused || document.hasFocus() ? null : document.activeElement
    // Nothing moves away under the pointer, or while one was elsewhere.
    if (isBack || !focused?.matches(':focus-visible') || stage.motion.isHeld) return
    const nodeIds = nodesAt(stage, focused)
    if (nodeIds.length > 0) stage.arrangement.reveal(nodeIds)
  }
}

/** The nodes that it belongs to: the two ends of a link for its name. */
function nodesAt(stage: MapStage, element: Element): string[] {
  const label = element.closest<HTMLElement>('[data-map-link-label]')?.dataset.mapLinkLabel
  const link = label && stage.scene.links.find((link) => edgeKey(link) === label)
  if (link) return [link.source, link.target]
  const id = stage.nodeIn(element)?.id ?? element.getAttribute('data-map-node-menu')
  return id ? [id] : []
}
