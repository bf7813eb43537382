/*
 * Renames a speaker throughout the stored interview and offers a way back, from that or from an
 * identification that has just run. Both paths end in an offer holding the step that the
 * transcript returned for the change. The notice is derived from that offer and the transcript's
 * undo order, so nothing has to clear it when other work follows.
 */
import { useEffect, useState, useSyncExternalStore } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { renamedWords } from '../speakers/speakerWords'
import { undoesIdentification } from '../speakers/undoesIdentification'
import type { OpenTranscript } from './OpenTranscript'
import type { Step } from './TurnSteps'

const STEPS = {
  rename: {
    action: 'Undo',
    undone: 'The earlier speaker names are back.',
  },
  identify: {
    action: 'Undo speaker identification',
    undone: 'Speaker identification undone. The labels are as they were before.',
  },
}

/** What was done to the speakers, to be undone for as long as nothing else was done to the interview. */
interface Offer {
  kind: keyof typeof STEPS
  words: string
  step: Step
}

interface SpeakerChanges {
  transcript: OpenTranscript
  /** The speakers have just been identified. */
  isJustIdentified: boolean
  /** Shows what went wrong; empty when something new is tried. */
  onError: (sentence: string) => void
  /** Takes back what was done last. */
  onUndo: () => void
}

/** Changes of speakers throughout the interview, and the way back. */
export function useSpeakerChanges(props: SpeakerChanges) {
  const { transcript, isJustIdentified, onError, onUndo } = props
  const { projectId, transcriptId } = transcript
  const [offer, setOffer] = useState<Offer>()
  // Compares the step itself, not its kind: a later change puts another step next in line, and the
  // notice goes although the offer is still kept.
  const isLast = useSyncExternalStore(
    transcript.subscribe,
    () => offer !== undefined && transcript.nextStep('undo') === offer.step,
  )

  useEffect(() => {
    async function offerUndo() {
      const next = await api.history.next(projectId)
      if (!undoesIdentification(next, transcriptId)) return
      const { undone } = STEPS.identify
      const step = await transcript.keepStoredStep({ undone })
      setOffer({ kind: 'identify', words: 'Speakers identified.', step })
    }
    // A failure here only means that no undo is offered, so it is not reported.
    if (isJustIdentified) offerUndo().catch(() => undefined)
  }, [isJustIdentified, transcript, projectId, transcriptId])

  async function rename(from: string, to: string): Promise<boolean> {
    const name = to.trim()
    if (!name || name === from) return false
    const turnsOf = (speaker: string) =>
      transcript.getDocument().segments.filter((turn) => turn.speaker === speaker).length
    // Counted before the change, because afterwards no turn should carry the old name. With three
    // turns of "Speaker 1", the count goes from 3 to 0, and the notice needs the 3.
    const turns = turnsOf(from)
    onError('')
    try {
      const step = await transcript.changeStored(
        () => api.transcript.renameSpeakers(projectId, transcriptId, { [from]: name }),
        STEPS.rename.undone,
      )
      // True is answered only if there is a step to undo and the old name has gone from every
      // turn.
      if (!step || turns === 0 || turnsOf(from) > 0) return false
      setOffer({ kind: 'rename', words: renamedWords(from, name, turns), step })
      return true
    } catch (failure) {
      onError(friendlyError(failure))
      return false
    }
  }

  const notice =
    offer && isLast
      ? { words: offer.words, action: { label: STEPS[offer.kind].action, run: onUndo } }
      : undefined
  return { rename, notice }
}
