/** Runs something once a change that was just made stands on the screen. The answer gives it up. */
export function onceDrawn(work: () => void): () => void {
  let frame = requestAnimationFrame(() => {
    frame = requestAnimationFrame(work)
  })
  return () => cancelAnimationFrame(frame)
}
