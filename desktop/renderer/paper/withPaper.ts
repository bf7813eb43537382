import './paper.css'
import type { ReactNode } from 'react'
import { flushSync } from 'react-dom'
import { createRoot, type Root } from 'react-dom/client'
import { InTurn } from '../frame/saving/InTurn'
import { loadPaperFaces } from './document/paperFace'

let made: { host: HTMLElement; root: Root } | undefined

function paperRoot() {
  if (made?.host.isConnected) return made
  const host = document.createElement('div')
  host.id = 'kw-paper'
  document.body.append(host)
  made = { host, root: createRoot(host) }
  return made
}

const jobs = new InTurn()

/**
 * Puts pages where the window prints them from, for as long as `send` takes. The title names the file and the
 * print job. Jobs wait for each other, and only then have their pages drawn: the window prints what stands there.
 */
export const withPaper = <Result>(
  pages: () => ReactNode,
  title: string,
  send: () => Promise<Result>,
): Promise<Result> => jobs.run(() => sendPages(pages, title, send))

async function sendPages<Result>(
  pages: () => ReactNode,
  title: string,
  send: () => Promise<Result>,
): Promise<Result> {
  const { host, root } = paperRoot()
  const before = document.title
  try {
    // What the window says about it is seen first: hundreds of pages take a moment to draw, and seconds to print.
    await frames(2)
    flushSync(() => root.render(pages()))
    await Promise.all([loadPaperFaces(), document.fonts.ready])
    // One that can't be read leaves its place empty.
    await Promise.allSettled([...host.querySelectorAll('img')].map((picture) => picture.decode()))
    await frames(2)
    document.title = title
    return await send()
  } finally {
    document.title = before
    flushSync(() => root.render(null))
  }
}

/** Frames to come, each for 100 ms at most: a minimised window draws none. */
async function frames(count: number): Promise<void> {
  for (let frame = 0; frame < count; frame++) {
    await new Promise((resolve) => {
      requestAnimationFrame(resolve)
      setTimeout(resolve, 100)
    })
  }
}
