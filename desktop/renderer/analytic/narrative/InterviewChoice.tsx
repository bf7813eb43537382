import type { TranscriptMeta } from '../../../shared/study/projectRecords'
import { Select } from '../../frame/controls/Select'
import styles from './InterviewChoice.module.css'

interface InterviewChoiceProps {
  label: string
  /** Words for no interview in particular, where that can be chosen. */
  every?: string
  interviews: readonly Pick<TranscriptMeta, 'id' | 'title'>[]
  value: string
  onChoose: (transcriptId: string) => void
}

/** One interview of the study, by its title; nothing while there is none. */
export const InterviewChoice = (props: InterviewChoiceProps) =>
  (props.every || props.interviews.length > 0) && (
    <Select
      aria-label={props.label}
      title={props.label}
      className={styles.choice}
      value={props.value}
      onChange={({ target }) => props.onChoose(target.value)}
    >
      {props.every && <option value="">{props.every}</option>}
      {props.interviews.map(({ id, title }) => (
        <option key={id} value={id}>
          {title || 'Interview'}
        </option>
      ))}
    </Select>
  )
