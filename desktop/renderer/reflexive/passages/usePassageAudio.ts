import { useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { quotePlayback } from '../../../shared/audio/quotePlayback'
import type { Annotation } from '../../../shared/coding/annotations'
import { turnFinder } from '../../../shared/coding/turnFinder'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { hasPassageTiming } from '../../audio/hasPassageTiming'
import { useMapAudio } from '../../audio/useMapAudio'
import type { OpenSource } from '../../coding/useOpenSource'
import { loadAnalysisTranscript } from '../../transcript/loadAnalysisTranscript'

/** Hears single passages. Ids are of extracts, and empty for none. */
export interface PassageAudio {
  playingId: string
  loadingId: string
  /** What is to be known of the playback. */
  message: string
  /** Plays a passage, or pauses it. Of several that were asked for, only the last one is heard. */
  toggle: (extract: Annotation) => Promise<void>
  stop: () => void
}

/** A passage that can't be heard alone is shown in its interview instead. */
export function usePassageAudio(
  project: ProjectDetail,
  openSource: OpenSource,
  fail: (failure: unknown) => void,
): PassageAudio {
  const { playingId, message, toggle: play, stop: pause } = useMapAudio(project.id)
  const [loadingId, setLoadingId] = useState('')
  const generation = useRef(0)

  const stop = useCallback(() => {
    generation.current += 1
    setLoadingId('')
    pause()
  }, [pause])
  useEffect(() => stop, [stop])

  const toggle = useCallback(
    async (extract: Annotation) => {
      stop()
      if (extract.id === playingId) return
      const own = generation.current
      const isLatest = () => own === generation.current
      setLoadingId(extract.id)
      try {
        const { id, transcript_id, quote, quote_start, quote_end } = extract
        const doc = await loadAnalysisTranscript(project.id, transcript_id)
        if (!isLatest()) return
        const audioId = project.transcripts.find(({ id }) => id === transcript_id)?.audio_file_id
        const turn = turnFinder(doc.segments)(extract)
        const isHeard =
          audioId && turn && hasPassageTiming(turn) && quotePlayback(turn, extract).span
        if (isHeard) play(id, doc, { segment_id: turn.id, quote, quote_start, quote_end }, audioId)
        else await openSource(extract, { autoPlay: false })
      } catch (failure) {
        if (isLatest()) fail(failure)
      } finally {
        if (isLatest()) setLoadingId('')
      }
    },
    [project, playingId, play, stop, openSource, fail],
  )
  return useMemo(
    () => ({ playingId, loadingId, message, toggle, stop }),
    [playingId, loadingId, message, toggle, stop],
  )
}
