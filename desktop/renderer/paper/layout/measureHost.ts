import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { createRoot, type Root } from 'react-dom/client'
import styles from './measureHost.module.css'

let made: { host: HTMLElement; root: Root } | undefined

/** Far outside the window, where what is measured is laid out as it will be on paper. */
function measuringRoot() {
  if (made?.host.isConnected) return made
  const host = document.createElement('div')
  host.className = styles.host ?? ''
  host.dataset.paperMeasure = ''
  host.ariaHidden = 'true'
  document.body.append(host)
  made = { host, root: createRoot(host) }
  return made
}

/**
 * Draws something at once and reads from it. It stays there only until the next one is drawn, which may be
 * somebody else's.
 */
export function measureNode<Result>(node: ReactNode, read: (host: HTMLElement) => Result): Result {
  const { host, root } = measuringRoot()
  flushSync(() => root.render(node))
  return read(host)
}

export const clearMeasure = (): void => measureNode(null, () => undefined)
