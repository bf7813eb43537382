import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import type { PlayerVoice } from '../audio/PlayerVoice'
import { underPseudonyms } from './underPseudonyms'

const voice = {
  name: 'Ruth',
  turns: [
    { start: 0, end: 2, voice: 'interviewer' },
    { start: 3, end: 9, voice: 'participant' },
  ],
  asker: { name: 'Sam', label: 'Sam', researcher: 'Sam Doyle' },
} as unknown as PlayerVoice

test('the player calls both voices as the lines do, and nobody by a real name', () => {
  const turns = [
    { speaker: 'Sam', start: 0, end: 2 },
    { speaker: 'Ruth', start: 3, end: 9 },
  ]
  const named = turns.map((turn, index) => ({ ...turn, anonymised_speaker: ['Lee', 'Mia'][index] }))
  const { segments } = makeDocument(...named)
  const asker = { name: 'Lee', label: 'Lee', researcher: '' }
  expect(underPseudonyms(voice, segments)).toMatchObject({ name: 'Mia', asker })
  expect(JSON.stringify(underPseudonyms(voice, makeDocument(...turns).segments))).not.toMatch(
    /Ruth|Sam/,
  )
})
