import type { Readable } from 'node:stream'
import type { MediaSource } from '../DesktopShell'

export interface PageReply {
  status: number
  headers?: Record<string, string>
  body?: Buffer
}

/** Bytes of a recording given at once. A player that has enough simply doesn't ask for more. */
const LONGEST_PART = 256 * 1024

/** A part of a recording, from where the player wants to read. */
export async function readMedia(
  media: MediaSource,
  source: string,
  range: string | undefined,
): Promise<PageReply> {
  const { status, headers, body } = await media.respond(source, shorten(range))
  return { status, headers, body: typeof body === 'string' ? Buffer.from(body) : await read(body) }
}

/** The same range with an end that is near; a player asks for everything from one place on. */
export function shorten(range = 'bytes=0-'): string {
  const [, first, last] = /bytes=(\d+)-(\d*)/.exec(range) ?? []
  if (!first) return range
  const end = Number(first) + LONGEST_PART - 1
  return `bytes=${first}-${last ? Math.min(Number(last), end) : end}`
}

async function read(stream: Readable): Promise<Buffer> {
  const chunks: Buffer[] = []
  for await (const chunk of stream) chunks.push(chunk)
  return Buffer.concat(chunks)
}
