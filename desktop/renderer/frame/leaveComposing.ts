/**
 * While a letter is being composed, as in Japanese, Enter, Escape and the arrows choose among what is offered. Nothing on
 * the page hears them until it is there.
 */
export function leaveComposing(): () => void {
  const leave = (event: KeyboardEvent) => event.isComposing && event.stopImmediatePropagation()
  addEventListener('keydown', leave, true)
  return () => removeEventListener('keydown', leave, true)
}
