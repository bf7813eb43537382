/** Runs something once a change that was just made stands on the screen. */
export const onceDrawn = (work: () => void): void => {
  requestAnimationFrame(() => requestAnimationFrame(work))
}
