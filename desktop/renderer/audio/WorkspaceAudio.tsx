import { useMemo } from 'react'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { Failure } from '../frame/controls/Failure'
import { useAnnotations, useCodes, useTranscript } from '../study/useStored'
import { AudioPlayer } from './AudioPlayer'
import styles from './AudioPlayer.module.css'
import { buildAudioMarks } from './audioMarks'
import { recordingSource } from './recordingSource'
import { ownerInFront, useAudioSnapshot, useSharedAudio } from './useSharedAudio'

interface WorkspaceAudioProps {
  project: ProjectDetail
  /** What plays can't be played. A screen that doesn't say so itself leaves that to the player. */
  onError?: () => void
}

/** Keeps whatever interview of the study plays in reach, on a screen that has no player of its own. */
export function WorkspaceAudio({ project, onError }: WorkspaceAudioProps) {
  const { owners } = useSharedAudio()
  const { src, error } = useAudioSnapshot()
  const interview = project.transcripts.find(
    ({ audio_file_id }) => audio_file_id && src === recordingSource(project.id, audio_file_id),
  )
  const transcriptId = ownerInFront(owners) ? undefined : interview?.id
  const studyId = transcriptId && project.id
  const { value: words } = useTranscript(studyId, transcriptId)
  const { value: annotations } = useAnnotations(studyId)
  const { value: codes } = useCodes(studyId)
  const marks = useMemo(
    () =>
      // The player works without them.
      transcriptId && annotations && codes
        ? buildAudioMarks(
            annotations,
            transcriptId,
            words,
            new Map(codes.map(({ id, name }) => [id, name])),
          )
        : [],
    [transcriptId, annotations, codes, words],
  )
  if (!interview || !transcriptId) return null
  const title = interview.title || 'Interview'
  return (
    <>
      <AudioPlayer src={src} passive embedded marks={marks} onError={onError}>
        <span className={styles.title} title={title}>
          {title}
        </span>
      </AudioPlayer>
      {error && !onError && <Failure error="The linked audio could not be opened." />}
    </>
  )
}
