/** From all in sight to nothing: each step of it calls an observer. */
const SHARES = Array.from({ length: 101 }, (_, percent) => percent / 100)

/** Calls back whenever something else has moved an element in the window; answers how to stop. */
export function whenMoved(element: Element, moved: () => void): () => void {
  let sight: IntersectionObserver
  function watch() {
    const { left, top, right, bottom } = element.getBoundingClientRect()
    const place = placeOf(element)
    const { clientWidth, clientHeight } = document.documentElement
    const edges = [top, clientWidth - right, clientHeight - bottom, left]
    // What is looked at is the place where the element stands now: it can't leave that unseen.
    const rootMargin = edges.map((edge) => `${-Math.floor(edge)}px`).join(' ')
    const look = () => {
      // The observer's own measure is another one where something is turned or scaled, as on maps.
      const now = element.getBoundingClientRect()
      if (now.left === left && now.top === top) return
      sight.disconnect()
      if (placeOf(element) !== place) moved()
      watch()
    }
    sight = new IntersectionObserver(look, { root: document, rootMargin, threshold: SHARES })
    sight.observe(element)
  }
  watch()
  return () => sight.disconnect()
}

/** As the page is laid out: what comes forward for a moment, such as the token of who speaks, has not moved. */
function placeOf(element: Element): string {
  let [left, top] = [0, 0]
  for (let each: Element | null = element; each instanceof HTMLElement; each = each.offsetParent) {
    left += each.offsetLeft
    top += each.offsetTop
  }
  return `${left} ${top}`
}
