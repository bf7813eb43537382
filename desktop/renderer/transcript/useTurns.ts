import { startTransition, useEffect, useState, useSyncExternalStore } from 'react'
import type { TranscriptDocument, TranscriptSegment } from '../../shared/transcriptDocument'
import type { OpenTranscript } from './OpenTranscript'

/** One turn as it is now. Its line is drawn again when it changes, and no other. */
export const useTurn = (
  transcript: OpenTranscript,
  segmentId: string,
): TranscriptSegment | undefined =>
  useSyncExternalStore(transcript.subscribe, () => transcript.getTurn(segmentId))

export const useTurnOrder = (transcript: OpenTranscript): readonly string[] =>
  useSyncExternalStore(transcript.subscribe, transcript.getOrder)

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
