import { countOf } from '../../shared/plain/countOf'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { Section } from '../frame/controls/Section'
import { useRowsInTurn } from '../frame/useRowsInTurn'
import { InterviewRow, type InterviewRowProps } from './InterviewRow'

interface YourInterviewsProps
  extends Pick<InterviewRowProps, 'actions' | 'marks' | 'onPlay' | 'onError'> {
  project: ProjectDetailForScreens
  passages: Readonly<Record<string, number>>
}

export function YourInterviews({ project, passages, ...row }: YourInterviewsProps) {
  const { transcripts, audioFiles } = project
  const rows = useRowsInTurn(transcripts)
  const recordings = new Map(audioFiles.map((recording) => [recording.id, recording]))
  return (
    <Section title="Your interviews" count={countOf(transcripts.length, 'interview')}>
      <ul>
        {rows.map((interview) => (
          <InterviewRow
            {...row}
            key={interview.id}
            interview={interview}
            recording={recordings.get(interview.audio_file_id ?? '')}
            passages={passages[interview.id] ?? 0}
          />
        ))}
      </ul>
    </Section>
  )
}
