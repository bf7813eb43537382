import { startTransition, useEffect, useMemo, useState, useSyncExternalStore } from 'react'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { speakerLabels } from '../speakers/speakerLabels'
import type { LineGroup } from './lineGroups'
import type { OpenTranscript } from './OpenTranscript'

/** One turn as it is now. Its line is drawn again when it changes, and no other. */
export const useTurn = (
  transcript: OpenTranscript,
  segmentId: string,
): TranscriptSegment | undefined =>
  useSyncExternalStore(transcript.subscribe, () => transcript.getTurn(segmentId))

export const useLineGroups = (transcript: OpenTranscript): readonly LineGroup[] =>
  useSyncExternalStore(transcript.subscribe, transcript.getGroups)

/** The whole interview, for what stands around the lines: it follows once what was typed is painted. */
export function useSettledDocument(transcript: OpenTranscript): TranscriptDocument {
  const [document, setDocument] = useState(transcript.getDocument)
  useEffect(() => {
    const follow = () => startTransition(() => setDocument(transcript.getDocument()))
    follow()
    return transcript.subscribe(follow)
  }, [transcript])
  return document
}

/** Everybody who speaks: the same list until somebody comes, goes or gets another name. */
export function useSpeakers(transcript: OpenTranscript): readonly string[] {
  const labels = useSyncExternalStore(transcript.subscribe, () =>
    speakerLabels(transcript.getDocument().segments).join('\n'),
  )
  return useMemo(() => (labels ? labels.split('\n') : []), [labels])
}
