import { statSync } from 'node:fs'
import { open } from 'node:fs/promises'
import { extname } from 'node:path'
import type { MediaResponse } from '../shell/DesktopShell'

const AUDIO_MIME: Record<string, string> = {
  '.wav': 'audio/wav',
  '.mp3': 'audio/mpeg',
  '.m4a': 'audio/mp4',
  '.mp4': 'audio/mp4',
}

/** The bytes that a player asked for, read from the disk as it takes them. */
export async function audioFileResponse(
  absolute: string,
  rangeHeader?: string,
): Promise<MediaResponse> {
  const total = statSync(absolute).size
  const range = readRange(rangeHeader, total)
  const { start, end } = range ?? { start: 0, end: total - 1 }
  if (range && (start > end || start >= total)) {
    const headers = { 'Content-Range': `bytes */${total}` }
    return { status: 416, headers, body: 'Range not satisfiable' }
  }
  const file = await open(absolute)
  return {
    status: range ? 206 : 200,
    headers: {
      'Content-Type': AUDIO_MIME[extname(absolute).toLowerCase()] ?? 'application/octet-stream',
      'Accept-Ranges': 'bytes',
      'Content-Length': String(end - start + 1),
      ...(range && { 'Content-Range': `bytes ${start}-${end}/${total}` }),
    },
    // A stream refuses an end before the start, which an empty file would give.
    body: file.createReadStream({ start, end: Math.max(start, end) }),
  }
}

/** The first range asked for, both ends included; none when the header names none. */
function readRange(header: string | undefined, total: number) {
  const [, first, last] = /bytes=(\d*)-(\d*)/.exec(header ?? '') ?? []
  if (first)
    return { start: Number(first), end: last ? Math.min(Number(last), total - 1) : total - 1 }
  if (last) return { start: Math.max(total - Number(last), 0), end: total - 1 }
}
