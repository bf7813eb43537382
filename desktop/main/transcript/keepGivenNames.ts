import { isStandInName } from '../../shared/speakers/isStandInName'
import { NEEDS_REVIEW } from '../../shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { HeardTurns } from './takeOverVoices'

/** The part of a name's time that one voice must have. The others may have been told apart only now. */
const CLEAR_SHARE = 2 / 3

/** The part of a voice's time that one name must have: whoever asks says little, and would be taken for the other. */
const NEARLY_ALL = 0.9

/**
 * Calls the voices by the names that people gave them before. Where several voices were heard in a turn, nobody knows
 * which of them its name was meant for. Without such names, `heard` is answered itself.
 */
export function keepGivenNames(turns: readonly TranscriptSegment[], heard: HeardTurns): HeardTurns {
  const named = turns.flatMap(({ id, speaker: name, start, end }) => {
    const [voice = NEEDS_REVIEW, another] = voicesIn(heard, id)
    const isKnown = voice !== NEEDS_REVIEW && !another && !isStandInName(name)
    return isKnown ? [{ name, voice, seconds: end - start }] : []
  })
  const secondsOf = (part: Partial<(typeof named)[0]>) =>
    named
      .filter(({ name, voice }) => name === (part.name ?? name) && voice === (part.voice ?? voice))
      .reduce((sum, { seconds }) => sum + seconds, 0)
  const names = new Map<string, string>()
  for (const voice of new Set(named.map(({ voice }) => voice))) {
    for (const name of new Set(named.map(({ name }) => name))) {
      const both = secondsOf({ name, voice })
      const isTheirs =
        both > CLEAR_SHARE * secondsOf({ name }) && both > NEARLY_ALL * secondsOf({ voice })
      if (isTheirs) names.set(voice, name)
    }
  }
  if (names.size === 0) return heard
  const called = <Heard extends { speaker: string }>(one: Heard): Heard => ({
    ...one,
    speaker: names.get(one.speaker) ?? one.speaker,
  })
  return new Map(
    [...heard].map(([id, turn]) => [id, { ...called(turn), voices: turn.voices.map(called) }]),
  )
}

const voicesIn = (heard: HeardTurns, id: string) =>
  (heard.get(id)?.voices ?? []).map(({ speaker }) => speaker)
