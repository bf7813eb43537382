/** For what stays at the top of a screen: a control that takes the focus, or a caret, stops below it. */
export function keepFocusBelow(top: HTMLElement | null) {
  const pane = top?.closest('main')
  if (!top || !pane) return
  const watch = new ResizeObserver(() => {
    pane.style.scrollPaddingTop = `${top.offsetHeight}px`
  })
  watch.observe(top)
  return () => {
    watch.disconnect()
    pane.style.removeProperty('scroll-padding-top')
  }
}
