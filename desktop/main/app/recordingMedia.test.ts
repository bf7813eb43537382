import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { beforeEach, expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import type { MediaResponse } from '../shell/DesktopShell'
import { closeDatabase } from '../store/database'
import { projectDir } from '../store/dataFolder'
import { createProject } from '../store/projects'
import { insertAudioFile, setAudioProcessedPath } from '../store/recordings'
import { recordingMedia } from './recordingMedia'

temporaryDataFolder()

const bytes = Uint8Array.from({ length: 1000 }, (_, index) => index % 251)
let projectId: string

beforeEach(() => {
  projectId = createProject({ title: 'Tides' }).id
  addRecording('talk', 'audio/talk.MP3', bytes)
})

function addRecording(id: string, stored_path: string, content: Uint8Array): void {
  const details = { duration_seconds: null, format: 'mp3', sample_rate: null, processed_path: null }
  const row = { id, project_id: projectId, original_filename: 'talk.mp3', size_bytes: 0 }
  insertAudioFile({ ...row, ...details, stored_path })
  writeFileSync(join(projectDir(projectId), stored_path), content)
}

const load = (address: string): string => {
  const source = recordingMedia.choose(address)
  if (!source) throw new Error(`${address} plays nothing`)
  return source
}

const play = async (range?: string): Promise<MediaResponse> =>
  await recordingMedia.respond(load(`kw-audio://${projectId}/talk`), range)

const contentOf = async ({ body }: MediaResponse): Promise<string | Uint8Array> =>
  typeof body === 'string' ? body : new Uint8Array(await buffer(body))

const ranges: [range: string | undefined, start: number, end: number, status: number][] = [
  [undefined, 0, 999, 200],
  ['bytes=-', 0, 999, 200],
  ['items=0-5', 0, 999, 200],
  ['bytes=500-', 500, 999, 206],
  ['bytes=-200', 800, 999, 206],
  ['bytes=-5000', 0, 999, 206],
  ['bytes=0-0', 0, 0, 206],
  ['bytes=0-99999', 0, 999, 206],
  ['bytes=0-1,5-6', 0, 1, 206],
]
for (const [range, start, end, status] of ranges) {
  test(`${range ?? 'no range'} gives bytes ${start} to ${end} with ${status}`, async () => {
    const response = await play(range)
    expect(response).toMatchObject({
      status,
      headers: {
        'Content-Type': 'audio/mpeg',
        'Accept-Ranges': 'bytes',
        'Content-Length': String(end - start + 1),
      },
    })
    const place = status === 206 ? `bytes ${start}-${end}/1000` : undefined
    expect(response.headers['Content-Range']).toBe(place)
    expect(await contentOf(response)).toEqual(bytes.slice(start, end + 1))
  })
}

test.each(['bytes=5-2', 'bytes=1000-', 'bytes=-0'])('%s lies outside the file', async (range) => {
  expect(await play(range)).toEqual({
    status: 416,
    headers: { 'Content-Range': 'bytes */1000' },
    body: 'Range not satisfiable',
  })
})

test('an empty file answers in full, with nothing', async () => {
  addRecording('empty', 'audio/empty.wav', new Uint8Array())
  const response = await recordingMedia.respond(load(`kw-audio://${projectId}/empty`), undefined)
  expect(response).toMatchObject({ status: 200, headers: { 'Content-Length': '0' } })
  expect(await contentOf(response)).toHaveLength(0)
})

test('the converted copy plays once it is there, but never in the middle of a load', async () => {
  const address = `kw-audio://${projectId}/talk`
  const before = load(address)
  setAudioProcessedPath('talk', 'audio/talk-processed.wav')
  expect(load(address)).toBe(before)

  const converted = join(projectDir(projectId), 'audio/talk-processed.wav')
  writeFileSync(converted, 'RIFF')
  const wav = await recordingMedia.respond(load(address), undefined)
  expect(wav.headers).toMatchObject({ 'Content-Type': 'audio/wav', 'Content-Length': '4' })
  const mp3 = await recordingMedia.respond(before, 'bytes=500-')
  expect(mp3.headers).toMatchObject({ 'Content-Range': 'bytes 500-999/1000' })
  await Promise.all([contentOf(wav), contentOf(mp3)])

  rmSync(converted)
  expect(load(address)).toBe(before)
})

test('an address finds its recording in capitals, but not under another study or outside it', () => {
  const other = createProject({ title: 'Other' }).id
  addRecording('outside', `../${other}/audio/outside.mp3`, bytes)
  const plays = (address: string) => recordingMedia.choose(address) !== null
  expect(plays(`kw-audio://${projectId.toUpperCase()}/talk`)).toBe(true)
  expect(plays(`kw-audio://${projectId}/TALK`)).toBe(false)
  expect(plays(`kw-audio://${other}/talk`)).toBe(false)
  expect(plays(`kw-audio://${projectId}/outside`)).toBe(false)
})

test('what went missing or cannot be read is answered, not thrown', async () => {
  const source = load(`kw-audio://${projectId}/talk`)
  rmSync(join(projectDir(projectId), 'audio'), { recursive: true })
  const missing = { status: 404, headers: {}, body: 'Not found' }
  expect(await recordingMedia.respond(source, undefined)).toEqual(missing)
  mkdirSync(join(projectDir(projectId), 'audio/talk.MP3'), { recursive: true })
  expect(await recordingMedia.respond(source, undefined)).toEqual(missing)
  closeDatabase()
  const failed = { status: 400, headers: {}, body: 'Bad request' }
  expect(await recordingMedia.respond(source, undefined)).toEqual(failed)
})
