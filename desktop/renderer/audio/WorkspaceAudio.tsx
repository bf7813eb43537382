import { useEffect, useMemo, useState } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { Code } from '../../shared/coding/codes'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { AudioPlayer } from './AudioPlayer'
import styles from './AudioPlayer.module.css'
import { buildAudioMarks } from './audioMarks'
import { recordingSource } from './recordingSource'
import { ownerInFront, useAudioSnapshot, useSharedAudio } from './useSharedAudio'

/** What a study says of its interviews, on the screen or as stored. */
interface Analysis {
  annotations: readonly Annotation[]
  codes: readonly Code[]
}

interface WorkspaceAudioProps {
  project: ProjectDetail
  /** As the screen has it now. */
  live?: Analysis
  /** What plays can't be played. */
  onError?: () => void
}

/** Keeps whatever interview of the study plays in reach, on a screen that has no player of its own. */
export function WorkspaceAudio({ project, live, onError }: WorkspaceAudioProps) {
  const { owners } = useSharedAudio()
  const { src } = useAudioSnapshot()
  const interview = project.transcripts.find(
    ({ audio_file_id }) => audio_file_id && src === recordingSource(project.id, audio_file_id),
  )
  const transcriptId = ownerInFront(owners) ? undefined : interview?.id
  const stored = useStored(project.id, transcriptId)
  const { annotations, codes } = live ?? stored ?? {}
  const marks = useMemo(
    () =>
      transcriptId && annotations && codes
        ? buildAudioMarks(
            annotations,
            transcriptId,
            stored?.doc,
            new Map(codes.map(({ id, name }) => [id, name])),
          )
        : [],
    [transcriptId, annotations, codes, stored],
  )
  if (!interview || !transcriptId) return null
  const title = interview.title || 'Interview'
  return (
    <AudioPlayer src={src} passive embedded marks={marks} onError={onError}>
      <span className={styles.title} title={title}>
        {title}
      </span>
    </AudioPlayer>
  )
}

/** All of it or nothing, and only of the interview that is shown. */
function useStored(projectId: string, transcriptId: string | undefined) {
  const [stored, setStored] = useState<Analysis & { doc: TranscriptDocument; of: string }>()
  useEffect(() => {
    if (!transcriptId) return
    let isShown = true
    Promise.all([
      api.transcript.load(projectId, transcriptId),
      api.annotations.list(projectId),
      api.codebook.list(projectId),
    ]).then(
      ([doc, annotations, codes]) =>
        isShown && setStored({ doc, annotations, codes, of: transcriptId }),
      // The player works without marks.
      () => undefined,
    )
    return () => {
      isShown = false
    }
  }, [projectId, transcriptId])
  return stored?.of === transcriptId ? stored : undefined
}
