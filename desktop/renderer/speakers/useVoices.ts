import { useState } from 'react'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { SpeakerMoment } from './momentStep'
import { momentTurns, nextMoment } from './momentTurns'
import { useSpeakerMoment } from './useSpeakerMoment'

/** How one speaker can be heard. */
export interface Voice {
  /** The turn that is offered. */
  offered: TranscriptSegment
  isSounding: boolean
  /** Hears the offered turn, pauses it or goes on with it. */
  toggle: () => void
  /** Absent when there is no other turn. */
  hearAnother?: () => void
  /** What is heard now, or was heard last. */
  heard?: { turn: TranscriptSegment; moment: SpeakerMoment }
}

/** A moment of each speaker, to know them by. */
export function useVoices(
  segments: readonly TranscriptSegment[],
  audioSrc: string | undefined,
  onHearing: (on: boolean) => void,
) {
  const { moment, isSounding, hear, pause, resume } = useSpeakerMoment(audioSrc, onHearing)
  /** Ids of the turns chosen by "Hear another", by label. */
  const [chosen, setChosen] = useState<ReadonlyMap<string, string>>(new Map())
  const heardTurn = segments.find(({ id }) => id === moment?.segmentId)
  /** A moment stays with its turn when that gets another speaker. */
  const heardLabel = heardTurn?.speaker ?? moment?.label

  function voiceOf(label: string): Voice | undefined {
    if (!audioSrc) return undefined
    const order = momentTurns(segments.filter(({ speaker }) => speaker === label))
    const offered = order.find(({ id }) => id === chosen.get(label)) ?? order[0]
    if (!offered) return undefined
    const isHeard = label === heardLabel
    const another = nextMoment(order, offered.id)
    return {
      offered,
      isSounding: isHeard && isSounding,
      toggle() {
        if (isHeard && isSounding) pause()
        else if (isHeard && moment?.state === 'paused') resume()
        else hear(label, offered)
      },
      ...(another && {
        hearAnother() {
          setChosen(new Map(chosen).set(label, another.id))
          hear(label, another)
        },
      }),
      ...(isHeard && moment && heardTurn && { heard: { turn: heardTurn, moment } }),
    }
  }

  /** The same turn is offered under the speaker's new name. */
  function rename(from: string, to: string) {
    setChosen((before) => {
      const after = new Map(before)
      const id = after.get(from)
      after.delete(from)
      return id === undefined ? before : after.set(to, id)
    })
  }

  return { voiceOf, rename }
}
