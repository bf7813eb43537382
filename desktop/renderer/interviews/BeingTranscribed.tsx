/*
 * Lists the interviews whose words aren’t ready yet, each with the state of its transcription job
 * and a button to the progress page. The interviews come from the parent and the jobs from
 * useJobs, and the two are matched by job_id on each render.
 */
import { useNavigate, useParams } from 'react-router'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { HeldInterview } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { ListRow } from '../frame/controls/ListRow'
import row from '../frame/controls/ListRow.module.css'
import { Section } from '../frame/controls/Section'
import { waitWords } from '../jobs/jobWords'
import { useJobs } from '../jobs/useJobs'

export function BeingTranscribed({ interviews }: { interviews: readonly HeldInterview[] }) {
  // The project comes from the address, so this has to be shown under a route with a projectId;
  // the progress link is built from it.
  const { projectId } = useParams()
  const { jobs } = useJobs()
  const navigate = useNavigate()
  return (
    <Section
      title="Being transcribed"
      hint="Each interview joins your list when its words are ready. You can keep working meanwhile."
    >
      <ul>
        {interviews.map(({ id, title, job_id }) => {
          // May find nothing, as when the job isn’t among the tracked ones. The row then says
          // “Getting ready.” and can still be opened, because the link uses the interview’s own
          // job_id.
          const job = jobs.find((tracked) => tracked.id === job_id)
          // An empty title counts as none, hence || and not ??: the job’s label steps in.
          const name = interviewTitle(title || job?.label)
          return (
            <ListRow
              key={id}
              picture={<Icon name="transcript" size={18} />}
              name={name}
              facts={job ? waitWords(job) : 'Getting ready.'}
            >
              <button
                type="button"
                className={row.opens}
                aria-label={`View progress: ${name}`}
                onClick={() => navigate(`/projects/${projectId}/processing/${job_id}`)}
              >
                View progress
                <Icon name="chevronRight" />
              </button>
            </ListRow>
          )
        })}
      </ul>
    </Section>
  )
}
