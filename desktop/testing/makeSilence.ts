/** Samples a second, one byte each: the fewest that the browser plays. */
const RATE = 3000

/** The address of a recording that lasts so many seconds, for tests in the page. */
export function makeSilence(seconds: number): string {
  const samples = new Uint8Array(seconds * RATE).fill(128)
  const header = new DataView(new ArrayBuffer(44))
  const writeText = (at: number, text: string) => {
    for (const [index, letter] of [...text].entries()) {
      header.setUint8(at + index, letter.charCodeAt(0))
    }
  }
  writeText(0, 'RIFF')
  header.setUint32(4, 36 + samples.length, true)
  writeText(8, 'WAVEfmt ')
  header.setUint32(16, 16, true)
  header.setUint16(20, 1, true)
  header.setUint16(22, 1, true)
  header.setUint32(24, RATE, true)
  header.setUint32(28, RATE, true)
  header.setUint16(32, 1, true)
  header.setUint16(34, 8, true)
  writeText(36, 'data')
  header.setUint32(40, samples.length, true)
  return URL.createObjectURL(new Blob([header, samples], { type: 'audio/wav' }))
}
