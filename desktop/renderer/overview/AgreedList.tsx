import { Link } from 'react-router'
import { Tick } from '../frame/controls/Tick'
import text from '../frame/controls/text.module.css'
import { UndoBeside } from '../frame/controls/UndoBeside'
import type { AgreedStep } from './nextSteps'
import styles from './ProjectTodo.module.css'

interface AgreedListProps {
  projectId: string
  steps: readonly AgreedStep[]
  tick: (step: AgreedStep) => void
  justDone: string | undefined
  letGo: (stepId: string) => void
}

export const AgreedList = ({ projectId, steps, tick, justDone, letGo }: AgreedListProps) => (
  <ul aria-label="Agreed in supervision">
    {steps.map((step) => (
      <li key={step.id} className={styles.step} data-done={step.done || undefined}>
        <Tick label={step.text} checked={step.done} onClick={() => tick(step)} />
        <div className={styles.words}>
          <span title={step.text}>{step.text}</span>
          <Link
            to={`/projects/${projectId}/diary?view=supervision&meeting=${encodeURIComponent(step.meetingId)}`}
            className={text.small}
          >
            From supervision
          </Link>
        </div>
        {step.id === justDone && step.done && (
          <UndoBeside
            said={`${step.text} is done.`}
            onUndo={() => tick(step)}
            onGone={() => letGo(step.id)}
          />
        )}
      </li>
    ))}
  </ul>
)
