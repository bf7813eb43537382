import { useNavigate, useParams } from 'react-router'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { HeldInterview } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { waitWords } from '../jobs/jobWords'
import { useJobs } from '../jobs/useJobs'
import styles from './interviews.module.css'

export function BeingTranscribed({ interviews }: { interviews: readonly HeldInterview[] }) {
  const { projectId } = useParams()
  const { jobs } = useJobs()
  const navigate = useNavigate()
  return (
    <section>
      <h2>Being transcribed</h2>
      <p className={styles.hint}>
        Each interview joins your list when its words are ready. You can keep working meanwhile.
      </p>
      <ul>
        {interviews.map(({ id, title, job_id }) => {
          const job = jobs.find((tracked) => tracked.id === job_id)
          const name = interviewTitle(title || job?.label)
          return (
            <li key={id} className={styles.row}>
              <Icon name="transcript" size={18} />
              <div className={styles.words}>
                <strong className={styles.name}>{name}</strong>
                <p className={styles.meta}>{job ? waitWords(job) : 'Getting ready.'}</p>
              </div>
              <button
                type="button"
                className={buttons.quiet}
                aria-label={`View progress: ${name}`}
                onClick={() => navigate(`/projects/${projectId}/processing/${job_id}`)}
              >
                View progress
                <Icon name="chevronRight" />
              </button>
            </li>
          )
        })}
      </ul>
    </section>
  )
}
