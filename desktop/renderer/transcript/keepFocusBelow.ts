/**
 * For what stays at the top of a screen: a control that takes the focus, or a caret, stops below it. Styles know
 * how much is covered as `--covered`.
 */
export function keepFocusBelow(top: HTMLElement | null) {
  const pane = top?.closest('main')
  if (!top || !pane) return
  const cover = () => {
    const covered = `${top.offsetHeight}px`
    pane.style.scrollPaddingTop = covered
    pane.style.setProperty('--covered', covered)
  }
  cover()
  const watch = new ResizeObserver(cover)
  watch.observe(top)
  return () => {
    watch.disconnect()
    pane.style.removeProperty('scroll-padding-top')
    pane.style.removeProperty('--covered')
  }
}
