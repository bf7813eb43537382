import { readFile } from 'node:fs/promises'
import { extname, join, normalize, sep } from 'node:path'
import type { Protocol } from 'devtools-protocol'
import type { BrowserSession } from '../browser/BrowserSession'
import type { MediaSource } from '../DesktopShell'
import { type PageReply, readMedia } from './readMedia'

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.m4a': 'audio/mp4',
  '.mp3': 'audio/mpeg',
  '.ogg': 'audio/ogg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
  '.wav': 'audio/wav',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
}

interface PageContent {
  /** The made-up origin of the page, without a slash at its end. */
  origin: string
  topFrame: string
  pageFolder: string
  title: string
  media: ReadonlyMap<string, MediaSource>
  /** The browser would go ahead and show the page without the script that must run before it. */
  prepared: Promise<void>
}

const NOT_FOUND: PageReply = { status: 404, body: Buffer.from('Not found') }
const FAILED: PageReply = { status: 400, body: Buffer.from('Bad request') }
/** No answer at all. */
const REFUSED: PageReply = { status: 0 }

/** Recordings lie below this folder of the page's origin: the browser only seeks in what comes over https. */
const MEDIA_FOLDER = '.media'

/** Answers every request of the window from this computer's files, and refuses all others. */
export function answerPageRequests(page: BrowserSession, content: PageContent): void {
  page.on('Fetch.requestPaused', async (paused) => {
    const { requestId } = paused
    const reply = mayLoad(paused, content)
      ? await replyTo(paused.request, content).catch(() => FAILED)
      : REFUSED
    if (reply === REFUSED) {
      page.tell('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
      return
    }
    const headers = { 'cache-control': 'no-store', ...reply.headers }
    page.tell('Fetch.fulfillRequest', {
      requestId,
      responseCode: reply.status,
      responseHeaders: Object.entries(headers).map(([name, value]) => ({ name, value })),
      body: reply.body?.toString('base64') ?? '',
    })
  })
  page.tell('Fetch.enable', { patterns: [{ urlPattern: '*' }] })
}

/** The top frame loads the entry address and nothing else. */
function mayLoad(
  { request, resourceType, frameId }: Protocol.Fetch.RequestPausedEvent,
  { origin, topFrame }: PageContent,
): boolean {
  const isTopDocument = resourceType === 'Document' && frameId === topFrame
  return !isTopDocument || request.url.replace(/\?.*$/s, '') === `${origin}/`
}

async function replyTo(
  request: Protocol.Network.Request,
  content: PageContent,
): Promise<PageReply> {
  const { protocol, origin, pathname } = new URL(request.url)
  const scheme = protocol.slice(0, -1)
  const source = content.media.get(scheme)
  if (source) return redirectToChoice(request.url, scheme, source, content.origin)
  if (origin !== content.origin) return REFUSED
  const [, below, from = '', choice = ''] = pathname.split('/')
  if (below !== MEDIA_FOLDER) {
    await content.prepared
    return readPageFile(pathname, content)
  }
  const media = content.media.get(from)
  const range = request.headers.Range ?? request.headers.range
  return media ? readMedia(media, decodeURIComponent(choice), range) : NOT_FOUND
}

/** Sends a player from the recording's own address to the path that names what was chosen for it. */
function redirectToChoice(
  address: string,
  scheme: string,
  source: MediaSource,
  origin: string,
): PageReply {
  // The host of an address may be written in capitals, and the browser leaves them in a scheme of our own.
  const plain = address.replace(/^[^/]*\/\/[^/]*/, (start) => start.toLowerCase())
  const choice = source.choose(plain)
  if (choice === null) return NOT_FOUND
  const location = `${origin}/${MEDIA_FOLDER}/${scheme}/${encodeURIComponent(choice)}`
  return { status: 307, headers: { location } }
}

async function readPageFile(path: string, content: PageContent): Promise<PageReply> {
  const { pageFolder, title } = content
  const file = normalize(join(pageFolder, path === '/' ? 'index.html' : decodeURIComponent(path)))
  if (!file.startsWith(join(pageFolder, sep))) return NOT_FOUND
  const body = await readFile(file).catch(() => undefined)
  if (!body) return NOT_FOUND
  const headers = { 'content-type': TYPES[extname(file)] ?? 'application/octet-stream' }
  return { status: 200, headers, body: path === '/' ? withTitle(body, title) : body }
}

/** The window is called what its document is called. */
function withTitle(document: Buffer, title: string): Buffer {
  const safe = title.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
  return Buffer.from(
    document.toString().replace(/(<title>).*?(?=<\/title>)/s, (_, tag) => tag + safe),
  )
}
