import { expect, test } from 'vitest'
import { pendingRecordings, recordingSize } from './recordings'

const sizes: [bytes: number, shown: string][] = [
  [511, '0 KB'],
  [512, '1 KB'],
  [1024 ** 2 - 1, '1024 KB'],
  [1024 ** 2, '1.0 MB'],
  [1.9e9, '1812.0 MB'],
]
for (const [bytes, shown] of sizes) {
  test(`${bytes} bytes read as ${shown}`, () => expect(recordingSize(bytes)).toBe(shown))
}

test('a recording waits until an interview is made from it', () => {
  const project = {
    audioFiles: ['new', 'used', 'held'].map((id) => ({ id })),
    transcripts: [{ audio_file_id: 'used' }, { audio_file_id: null }],
    transcribing: [{ audio_file_id: 'held' }],
  } as Parameters<typeof pendingRecordings>[0]
  expect(pendingRecordings(project)).toEqual([{ id: 'new' }])
})
