import { type FileHandle, open } from 'node:fs/promises'

/** Levels a second. */
export const WAVEFORM_RATE = 8

interface WavFormat {
  samples: ReadSamples
  channels: number
  sampleRate: number
  /** Bytes of one sample of every channel. */
  frameSize: number
  dataStart: number
  dataLength: number
}

/** The samples that a block begins with. Their scale doesn't matter: levels are compared with each other. */
type ReadSamples = (block: ArrayBuffer, count: number) => ArrayLike<number>

const INTEGERS = 1
const FLOATS = 3
const EXTENSIBLE = 0xfffe

const readers: Record<string, ReadSamples> = {
  [`${INTEGERS}, 8 bits`]: (block, count) =>
    Int8Array.from(new Uint8Array(block, 0, count), (byte) => byte - 128),
  [`${INTEGERS}, 16 bits`]: (block, count) => new Int16Array(block, 0, count),
  [`${INTEGERS}, 24 bits`]: read24Bits,
  [`${INTEGERS}, 32 bits`]: (block, count) => new Int32Array(block, 0, count),
  [`${FLOATS}, 32 bits`]: (block, count) => new Float32Array(block, 0, count),
}

function read24Bits(block: ArrayBuffer, count: number): Int32Array {
  const bytes = new DataView(block)
  const samples = new Int32Array(count)
  for (let index = 0; index < count; index++) {
    const at = 3 * index
    samples[index] = (bytes.getInt8(at + 2) << 16) | bytes.getUint16(at, true)
  }
  return samples
}

/** How loud a WAV file is over time, and how many seconds it lasts; nothing when it is none. */
export async function readWavLevels(
  path: string,
): Promise<{ duration: number; levels: Uint8Array } | null> {
  const file = await open(path)
  try {
    const format = await wavFormat(file)
    if (!format) return null
    const frames = Math.floor(format.dataLength / format.frameSize)
    const loudness = await measureLoudness(file, format, frames)
    return { duration: frames / format.sampleRate, levels: toLevels(loudness) }
  } finally {
    await file.close()
  }
}

async function wavFormat(file: FileHandle): Promise<WavFormat | null> {
  const { size } = await file.stat()
  const start = await readBytes(file, 0, 12)
  if (nameAt(start, 0) !== 'RIFF' || nameAt(start, 8) !== 'WAVE') return null
  let format: Buffer | undefined
  let length: number
  // After a chunk of odd length comes a byte that belongs to none.
  for (let at = 12; at + 8 <= size; at += 8 + length + (length % 2)) {
    const header = await readBytes(file, at, 8)
    length = header.readUInt32LE(4)
    if (nameAt(header, 0) === 'fmt ') {
      if (length < 16) return null
      format = await readBytes(file, at + 8, Math.min(length, 40))
    } else if (nameAt(header, 0) === 'data' && format) {
      return readFormat(format, at + 8, Math.min(length, size - at - 8))
    }
  }
  return null
}

/** What lies beyond the end of the file reads as zeros. */
async function readBytes(file: FileHandle, position: number, length: number): Promise<Buffer> {
  const bytes = Buffer.alloc(length)
  await file.read(bytes, 0, length, position)
  return bytes
}

const nameAt = (bytes: Buffer, offset: number) => bytes.toString('latin1', offset, offset + 4)

function readFormat(chunk: Buffer, dataStart: number, dataLength: number): WavFormat | null {
  const isExtensible = chunk.readUInt16LE(0) === EXTENSIBLE && chunk.length >= 26
  const tag = chunk.readUInt16LE(isExtensible ? 24 : 0)
  const channels = chunk.readUInt16LE(2)
  const sampleRate = chunk.readUInt32LE(4)
  const bits = chunk.readUInt16LE(14)
  const samples = readers[`${tag}, ${bits} bits`]
  if (!samples || !channels || !sampleRate) return null
  const frameSize = (bits / 8) * channels
  return { samples, channels, sampleRate, frameSize, dataStart, dataLength }
}

/** Read a block at a time: a recording can last for hours, and the window is served in between. */
const BLOCK_BYTES = 2 ** 20

async function measureLoudness(
  file: FileHandle,
  { samples, channels, sampleRate, frameSize, dataStart }: WavFormat,
  frames: number,
): Promise<number[]> {
  const meter = new LoudnessMeter(Math.max(1, Math.round(sampleRate / WAVEFORM_RATE)), channels)
  const blockFrames = Math.max(1, Math.floor(BLOCK_BYTES / frameSize))
  const block = new Uint8Array(blockFrames * frameSize)
  for (let done = 0; done < frames; ) {
    const wanted = Math.min(blockFrames, frames - done) * frameSize
    const { bytesRead } = await file.read(block, 0, wanted, dataStart + done * frameSize)
    const read = Math.floor(bytesRead / frameSize)
    if (read === 0) break
    meter.hear(samples(block.buffer, read * channels))
    done += read
  }
  return meter.end()
}

/** Gives one value for each window of so many frames. */
class LoudnessMeter {
  private readonly loudness: number[] = []
  private squares = 0
  private counted = 0

  constructor(
    private readonly window: number,
    private readonly channels: number,
  ) {}

  hear(samples: ArrayLike<number>): void {
    const frames = samples.length / this.channels
    for (let frame = 0; frame < frames; ) {
      const next = Math.min(frames, frame + this.window - this.counted)
      this.squares += sumOfSquares(samples, this.channels, frame, next)
      this.counted += next - frame
      frame = next
      if (this.counted === this.window) this.endWindow()
    }
  }

  end(): number[] {
    if (this.counted > 0) this.endWindow()
    return this.loudness
  }

  private endWindow(): void {
    this.loudness.push(Math.sqrt(this.squares / this.counted))
    this.squares = 0
    this.counted = 0
  }
}

/** Channels are mixed before squaring. */
function sumOfSquares(
  samples: ArrayLike<number>,
  channels: number,
  firstFrame: number,
  endFrame: number,
): number {
  let sum = 0
  const end = endFrame * channels
  for (let start = firstFrame * channels; start < end; start += channels) {
    let mixed = samples[start] as number
    for (let channel = 1; channel < channels; channel++) mixed += samples[start + channel] as number
    sum += mixed * mixed
  }
  return sum
}

/** One byte each. All but the loudest moments of a recording are shown in proportion. */
function toLevels(loudness: readonly number[]): Uint8Array {
  const sorted = Float64Array.from(loudness).sort()
  const reference = sorted[Math.floor(sorted.length * 0.98)] ?? 0
  if (reference === 0) return new Uint8Array(loudness.length)
  return Uint8Array.from(loudness, (value) =>
    Math.round(Math.min(1, Math.sqrt(value / reference)) * 255),
  )
}
