import { useEffect, useState, useSyncExternalStore } from 'react'
import type { HistoryNextLabels } from '../../shared/study/projectHistory'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { renamedWords } from '../speakers/speakerWords'
import { undoesIdentification } from '../speakers/undoesIdentification'
import type { OpenTranscript } from './OpenTranscript'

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

/** What was done to the speakers, to be undone for as long as the interview stands as it did then. */
interface Offer {
  kind: keyof typeof STEPS
  words: string
  document: TranscriptDocument
}

interface SpeakerChanges {
  transcript: OpenTranscript
  /** The speakers have just been identified. */
  isJustIdentified: boolean
  /** Shows what went wrong; empty when something new is tried. */
  onError: (sentence: string) => void
  /** Reads the interview again. */
  reload: () => void
}

/** Changes of speakers throughout the interview, and the way back. */
export function useSpeakerChanges(props: SpeakerChanges) {
  const { transcript, isJustIdentified, onError, reload } = props
  const { projectId, transcriptId } = transcript
  const [offer, setOffer] = useState<Offer>()
  const [said, setSaid] = useState('')
  const stands = useSyncExternalStore(
    transcript.subscribe,
    () => transcript.getDocument() === offer?.document,
  )
  useEffect(() => {
    if (!isJustIdentified) return
    const document = transcript.getDocument()
    setOffer({ kind: 'identify', words: 'Speakers identified.', document })
  }, [isJustIdentified, transcript])

  async function rename(from: string, to: string): Promise<boolean> {
    const name = to.trim()
    if (!name || name === from) return false
    const turnsOf = (speaker: string) =>
      transcript.getDocument().segments.filter((turn) => turn.speaker === speaker).length
    const turns = turnsOf(from)
    onError('')
    try {
      await transcript.changeStored(() =>
        api.transcript.renameSpeakers(projectId, transcriptId, { [from]: name }),
      )
    } catch (failure) {
      onError(friendlyError(failure))
      return false
    }
    if (turns === 0 || turnsOf(from) > 0) return false
    const words = renamedWords(from, name, turns)
    setSaid('')
    setOffer({ kind: 'rename', words, document: transcript.getDocument() })
    return true
  }

  async function undo({ kind }: Offer) {
    let isUndone = false
    onError('')
    try {
      await transcript.changeStored(async () => {
        const next = await api.history.next(projectId)
        setOffer(undefined)
        if (!isNext(kind, next, transcriptId)) return transcript.getDocument()
        await api.history.undo(projectId)
        isUndone = true
        return api.transcript.load(projectId, transcriptId)
      })
      if (!isUndone) return
      setSaid(STEPS[kind].undone)
    } catch (failure) {
      // What is on the screen must not be saved over what the undo brought back.
      if (isUndone) reload()
      else onError(friendlyError(failure))
    }
  }

  const notice =
    offer && stands
      ? {
          words: offer.words,
          action: { label: STEPS[offer.kind].action, run: () => void undo(offer) },
        }
      : said
        ? { words: said }
        : undefined
  return { rename, notice }
}

/** Another change may have come since, here or on another screen: that one isn't taken back. */
const isNext = (kind: Offer['kind'], next: HistoryNextLabels, transcriptId: string): boolean =>
  kind === 'rename' ? next.undo === 'Rename speakers' : undoesIdentification(next, transcriptId)
