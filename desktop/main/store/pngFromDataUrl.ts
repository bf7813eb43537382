export const MAX_PICTURE_BYTES = 400_000

const PNG_START = Buffer.from([0x89, 0x50, 0x4e, 0x47])

/** The bytes of a picture that the page drew for a document, when it is one. */
export function pngFromDataUrl(value: unknown): Buffer | undefined {
  if (typeof value !== 'string') return undefined
  const base64 = /^data:image\/png;base64,([A-Za-z0-9+/]+=*)$/.exec(value)?.[1]
  if (!base64) return undefined
  const bytes = Buffer.from(base64, 'base64')
  if (bytes.length < 8 || bytes.length > MAX_PICTURE_BYTES) return undefined
  return bytes.subarray(0, 4).equals(PNG_START) ? bytes : undefined
}
