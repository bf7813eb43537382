/*
 * Hands one element to both refs and gathers a release from each into the one cleanup it returns.
 */
import type { Ref, RefCallback } from 'react'

/** One handle that passes the element to both, in order. */
export function mergeRefs<Element>(
  first: Ref<Element> | undefined,
  second: Ref<Element> | undefined,
): RefCallback<Element> {
  return (element) => {
    const releases = [first, second].map((ref) => pass(ref, element))
    return () => {
      for (const release of releases) release()
    }
  }
}

function pass<Element>(ref: Ref<Element> | undefined, element: Element | null): () => void {
  // A function that returns no cleanup of its own is called with null on release instead.
  if (typeof ref === 'function') return ref(element) ?? (() => ref(null))
  if (!ref) return () => undefined
  ref.current = element
  return () => {
    ref.current = null
  }
}
