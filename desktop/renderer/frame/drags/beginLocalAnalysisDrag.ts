import { carrierOf } from './carrierOf'
import { DragPreview } from './DragPreview'
import { scrollNearEdge } from './scrollNearEdge'

/**
 * Carries out a drag inside the page: the elements under the pointer hear the usual drag events,
 * and the source hears how it ended, once. Answers how to cancel it.
 */
export function beginLocalAnalysisDrag(start: DragEvent): () => void {
  const target = start.target instanceof Element ? start.target : null
  const source = target?.closest('[draggable="true"]') ?? target
  if (!source || !start.dataTransfer) return () => {}
  const carrier = carrierOf(start.dataTransfer)
  const preview = new DragPreview(start.dataTransfer)
  const listeners = new AbortController()
  let { clientX, clientY } = start
  let under: Element | null = null
  let accepted = false
  let frame = 0

  function send(type: string, to: Element, relatedTarget: Element | null = null): boolean {
    const place = { clientX, clientY, relatedTarget }
    const event = { bubbles: true, cancelable: true, dataTransfer: carrier, ...place }
    return !to.dispatchEvent(new DragEvent(type, event))
  }

  function update() {
    preview.follow(clientX, clientY)
    const before = under
    under = document.elementFromPoint(clientX, clientY)
    if (under !== before) {
      if (before) send('dragleave', before, under)
      if (under) send('dragenter', under, before)
    }
    carrier.dropEffect = 'none'
    accepted = under !== null && send('dragover', under)
    preview.show(accepted)
  }

  function finish(dropped: boolean) {
    if (listeners.signal.aborted) return
    listeners.abort()
    cancelAnimationFrame(frame)
    preview.remove()
    if (dropped && accepted && under && source?.isConnected) send('drop', under)
    else carrier.dropEffect = 'none'
    if (under) send('dragleave', under)
    if (source) send('dragend', source)
  }
  const cancel = () => finish(false)

  function move(event: MouseEvent) {
    if (!(event.buttons & 1)) return cancel()
    event.preventDefault()
    ;({ clientX, clientY } = event)
    update()
  }

  function release(event: MouseEvent) {
    if (event.button !== 0) return
    event.preventDefault()
    event.stopPropagation()
    ;({ clientX, clientY } = event)
    update()
    swallowClick()
    finish(true)
  }

  function press(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    event.preventDefault()
    event.stopPropagation()
    cancel()
  }

  function step() {
    if (!source?.isConnected) return cancel()
    if (scrollNearEdge(under, clientY)) update()
    if (!listeners.signal.aborted) frame = requestAnimationFrame(step)
  }

  const { signal } = listeners
  document.addEventListener('mousemove', move, { capture: true, signal })
  document.addEventListener('mouseup', release, { capture: true, signal })
  document.addEventListener('keydown', press, { capture: true, signal })
  document.addEventListener('mouseout', (event) => !event.relatedTarget && cancel(), { signal })
  document.addEventListener('visibilitychange', () => document.hidden && cancel(), { signal })
  addEventListener('blur', cancel, { signal })
  update()
  frame = requestAnimationFrame(step)
  return cancel
}

/** The release that ends a drag would also click what lies under it. */
function swallowClick(): void {
  const swallow = (event: MouseEvent) => {
    if (event.detail === 0) return
    event.preventDefault()
    event.stopPropagation()
  }
  document.addEventListener('click', swallow, true)
  setTimeout(() => document.removeEventListener('click', swallow, true))
}
