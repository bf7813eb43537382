import { expect, test, vi } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import type { AudioPlayerHandle } from '../audio/AudioPlayer'
import { LineDesk, type TurnState } from './LineDesk'
import { OpenTranscript } from './OpenTranscript'

const words = ['The', 'tea', 'went', 'cold.'].map((text, index) => ({
  id: text,
  text,
  start: 10 + index,
  end: 11 + index,
}))
const interview = makeDocument({ text: 'The tea went cold.', start: 10, end: 14, words })

const presses: [rule: string, state: Partial<TurnState>, position: number, done: unknown[]][] = [
  ['from the word at the caret, a little early', { isEditing: true }, 0, ['seekTo', 11.85]],
  ['from its start while nobody writes in it', {}, 0, ['seekTo', 10]],
  ['on from where it was paused', { isCurrent: true }, 12, ['toggle']],
  ['again once it was heard to its end', { isCurrent: true }, 14, ['seekTo', 10]],
  ['no more when it plays', { isCurrent: true, isPlaying: true }, 12, ['pause']],
]
for (const [rule, state, position, done] of presses) {
  test(`a line plays ${rule}`, () => {
    const heard = vi.fn()
    const player = {
      seekTo: (seconds: number) => heard('seekTo', seconds),
      toggle: () => heard('toggle'),
      pause: () => heard('pause'),
    } as AudioPlayerHandle
    const desk = new LineDesk(new OpenTranscript('tea', 'ruth', interview))
    desk.recording = { player, position: () => position }
    desk.carets.set('turn-1', { start: 10, end: 10 })
    const [turn] = interview.segments
    const stopped = { isCurrent: false, isPlaying: false, isEditing: false }
    if (turn) desk.play(turn, { ...stopped, ...state })
    expect(heard.mock.calls).toEqual([done])
  })
}
