import { useMemo } from 'react'
import { clipWords } from '../../../shared/plain/clipWords'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { AudioMark } from '../../audio/audioMarks'
import { buildAudioMarks } from '../../audio/audioMarks'
import type { PlayerVoice } from '../../audio/PlayerVoice'
import { usePlayerVoice } from '../../audio/usePlayerVoice'
import { api } from '../../frame/api'
import { useCodes, useDiary } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'

/** Letters of a diary entry that the timeline shows. */
const LABEL = 90

export interface InterviewSound {
  marks: readonly AudioMark[]
  voice: PlayerVoice | undefined
}

/** What a player shows of an open interview: its statements, the two people talking, and moments kept in the diary. */
export function useInterviewSound(desk: StudioDesk, open: OpenInterview): InterviewSound {
  const { meta, words, annotations } = open
  const { project } = desk
  const codes = useCodes(project.id).value
  const diary = useDiary(project.id).value
  const marks = useMemo(() => {
    const names = new Map(codes?.map(({ id, name }) => [id, name]))
    return buildAudioMarks(annotations, meta.id, words, names)
  }, [annotations, meta.id, words, codes])
  const voice = usePlayerVoice({ project, transcriptId: meta.id, doc: words })
  const moments = useMemo(
    () =>
      diary?.flatMap(({ id, transcript_id, at, text, title }) =>
        transcript_id === meta.id && typeof at === 'number'
          ? [{ id, at, label: clipWords(text || title, LABEL) }]
          : [],
      ),
    [diary, meta.id],
  )
  const composeMoment = (at: number, text: string) => keepMoment(desk, meta.id, at, text)
  const momentKey = `${project.id}:${meta.id}:moment`
  return { marks, voice: voice && { ...voice, moments, composeMoment, momentKey } }
}

/** Fails where the words were written, so that they stay there. */
async function keepMoment(desk: StudioDesk, transcriptId: string, at: number, text: string) {
  const title = `A moment at ${formatTimestamp(at)}`
  await api.diary.add(desk.project.id, {
    ...{ title, text, at, tags: [], links: [] },
    transcript_id: transcriptId,
  })
  desk.say(`Kept in the diary: a moment at ${formatTimestamp(at)}.`)
}
