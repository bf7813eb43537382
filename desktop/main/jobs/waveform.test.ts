import { readdirSync, readFileSync, utimesSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { Waveform } from '../../shared/jobs/transcription'
import { addRecording } from '../../testing/addRecording'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { projectDir, userDataDir } from '../store/dataFolder'
import { createProject } from '../store/projects'
import { deleteAudioFile } from '../store/recordings'
import { readWavLevels } from './readWavLevels'
import { waveformFor } from './waveform'

temporaryDataFolder()

const chunk = (name: string, body: Buffer, length = body.length) => {
  const header = Buffer.alloc(8)
  header.write(name)
  header.writeUInt32LE(length, 4)
  return Buffer.concat([header, body, Buffer.alloc(length % 2)])
}

interface Sound {
  tag?: number
  /** The format inside an extensible one. */
  subFormat?: number
  bits?: number
  channels?: number
  data: Buffer
  /** As the file declares it. */
  dataLength?: number
  before?: Buffer[]
}

/** A WAV file of 8 samples a second, so that each one is a level. */
function wav({
  tag = 1,
  subFormat,
  bits = 16,
  channels = 1,
  data,
  dataLength,
  before = [],
}: Sound) {
  const format = Buffer.alloc(subFormat ? 40 : 16)
  format.writeUInt16LE(subFormat ? 0xfffe : tag, 0)
  format.writeUInt16LE(channels, 2)
  format.writeUInt32LE(8, 4)
  format.writeUInt16LE(bits, 14)
  if (subFormat) format.writeUInt16LE(subFormat, 24)
  return Buffer.concat([
    Buffer.from('RIFF\0\0\0\0WAVE'),
    ...before,
    chunk('fmt ', format),
    chunk('data', data, dataLength),
  ])
}

const int16 = (...samples: number[]) => Buffer.from(Int16Array.from(samples).buffer)
const LOUD = 30_000

const sounds: [what: string, file: Buffer, levels: number[] | undefined][] = [
  ['a quarter as loud as half as high', wav({ data: int16(LOUD, -LOUD / 4, 0) }), [255, 128, 0]],
  ['silence as silence', wav({ data: int16(0, 0) }), [0, 0]],
  ['channels mixed into one', wav({ channels: 2, data: int16(LOUD, -LOUD, LOUD, LOUD) }), [0, 255]],
  [
    '8 bits around their middle',
    wav({ bits: 8, data: Buffer.of(128, 228, 28, 153) }),
    [0, 255, 255, 128],
  ],
  [
    '24 bits in an extensible file',
    wav({ subFormat: 1, bits: 24, data: Buffer.of(0, 0, 0xc0, 0, 0, 0x10) }),
    [255, 128],
  ],
  ['32 bits', wav({ bits: 32, data: Buffer.from(Int32Array.of(-4e8, 1e8).buffer) }), [255, 128]],
  [
    'floats',
    wav({ tag: 3, bits: 32, data: Buffer.from(Float32Array.of(0.5, 0.125).buffer) }),
    [255, 128],
  ],
  [
    'what stands in the file, not what it declares',
    wav({ data: int16(LOUD), dataLength: 1000 }).subarray(0, 46),
    [255],
  ],
  [
    'past chunks of odd length',
    wav({ data: int16(LOUD), before: [chunk('LIST', Buffer.from('odd'))] }),
    [255],
  ],
  ['no floats of 64 bits', wav({ tag: 3, bits: 64, data: Buffer.alloc(16) }), undefined],
  ['no compressed sound', wav({ tag: 2, data: int16(LOUD) }), undefined],
  ['no other file', Buffer.from('ID3 and more than twelve bytes'), undefined],
]
for (const [what, file, levels] of sounds) {
  test(`levels show ${what}`, async () => {
    const path = join(userDataDir(), 'sound.wav')
    writeFileSync(path, file)
    const found = await readWavLevels(path)
    expect(found?.levels && [...found.levels]).toEqual(levels)
    if (levels) expect(found?.duration).toBe(levels.length / 8)
  })
}

test('a recording that is deleted while it is measured leaves nothing behind', async () => {
  const project = createProject({ title: 'Tides' }).id
  const recording = addRecording(project, 'one')
  const audio = join(projectDir(project), 'audio')
  writeFileSync(join(audio, 'one.wav'), wav({ data: int16(LOUD) }))
  const measuring = waveformFor(recording)
  deleteAudioFile('one')
  expect(await measuring).toBeNull()
  expect(readdirSync(audio)).toEqual(['one.wav'])
})

test('a recording is measured again only when its file has changed', async () => {
  const project = createProject({ title: 'Tides' }).id
  const inAudio = (name: string) => join(projectDir(project), 'audio', name)
  const recording = { ...addRecording(project, 'one'), stored_path: 'audio/a.mp3' }
  writeFileSync(inAudio('a.mp3'), 'sound')
  expect(await waveformFor(recording)).toBeNull()

  const converted = { ...recording, processed_path: 'audio/a.WAV' }
  writeFileSync(inAudio('a.WAV'), wav({ data: int16(LOUD, 0) }))
  const levels = ({ levels: text }: Waveform) => [...Buffer.from(text, 'base64')]
  const first = (await waveformFor(converted)) as Waveform
  expect([first.rate, first.duration, levels(first)]).toEqual([8, 0.25, [255, 0]])

  const cache = inAudio('one.waveform.json')
  writeFileSync(cache, readFileSync(cache, 'utf8').replace('0.25', '7'))
  expect(await waveformFor(converted)).toEqual({ ...first, duration: 7 })
  utimesSync(inAudio('a.WAV'), 1, 1)
  expect(await waveformFor(converted)).toEqual(first)
})
