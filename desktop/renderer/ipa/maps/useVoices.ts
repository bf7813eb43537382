import { useCallback, useMemo, useRef, useState } from 'react'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { useMapAudio } from '../../audio/useMapAudio'
import { recordIn } from '../../study/recordIn'
import { loadAnalysisTranscript } from '../../transcript/loadAnalysisTranscript'
import type { StudioDesk } from '../StudioDesk'
import type { MapCase } from './MapContent'

/** Lets the words behind the statements of a map be heard. */
export interface Voices {
  /** The node of the statement that was played last and is still at its words; empty for none. */
  clipId: string
  /** That of the one that is heard now. */
  playingId: string
  /** What is to be known of the playback. */
  message: string
  /** The turn that is heard, with the times of its words. */
  turn: TranscriptSegment | undefined
  /** Plays the words behind a statement, or pauses them. */
  toggle: (nodeId: string, of: MapCase, statement: CaseStatement) => void
  stop: () => void
}

export function useVoices(desk: StudioDesk): Voices {
  const { id: projectId } = desk.project
  const { clipId, playingId, message, toggle: play, stop: pause } = useMapAudio(projectId)
  const [turn, setTurn] = useState<TranscriptSegment>()
  const asked = useRef(0)

  const stop = useCallback(() => {
    asked.current += 1
    pause()
  }, [pause])

  const toggle: Voices['toggle'] = useCallback(
    async (nodeId, of, statement) => {
      const own = ++asked.current
      try {
        const words = await loadAnalysisTranscript(projectId, of.id)
        if (own !== asked.current) return
        setTurn(recordIn(words.segments, statement.segment_id))
        play(nodeId, words, statement, of.audioId)
      } catch (failure) {
        desk.fail(failure)
      }
    },
    [desk, projectId, play],
  )
  return useMemo(
    () => ({ clipId, playingId, message, turn, toggle, stop }),
    [clipId, playingId, message, turn, toggle, stop],
  )
}
