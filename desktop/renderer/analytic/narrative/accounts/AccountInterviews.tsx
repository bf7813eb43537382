import { Fold } from '../../../frame/controls/Fold'
import { recordIn } from '../../../study/recordIn'
import { changeAccount } from '../accountChanges'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import styles from './AccountInterviews.module.css'

interface AccountInterviewsProps {
  host: NarrativeHost
  account: AccountOutline
}

/** The interviews that an account is drawn from: at least one. */
export function AccountInterviews({ host, account }: AccountInterviewsProps) {
  const { project, road } = host
  const { transcriptIds } = account
  const draw = (transcriptId: string, isDrawn: boolean) =>
    road.act(
      'Change account interviews',
      changeAccount(account.id, ({ transcriptIds }) => {
        const others = transcriptIds.filter((id) => id !== transcriptId)
        return { transcriptIds: isDrawn ? [...others, transcriptId] : others }
      }),
    )
  const missing = transcriptIds
    .filter((id) => !recordIn(project.transcripts, id))
    .map((id) => ({ id, title: 'Unavailable interview' }))
  return (
    <Fold title={`Interviews this account draws on (${transcriptIds.length})`}>
      {[...project.transcripts, ...missing].map(({ id, title }) => {
        const isDrawn = transcriptIds.includes(id)
        return (
          <label key={id} className={styles.interview}>
            <input
              type="checkbox"
              checked={isDrawn}
              disabled={isDrawn && transcriptIds.length === 1}
              onChange={({ target }) => void draw(id, target.checked)}
            />
            {title || 'Interview'}
          </label>
        )
      })}
    </Fold>
  )
}
