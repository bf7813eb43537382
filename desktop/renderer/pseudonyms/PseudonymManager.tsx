import { useState } from 'react'
import { useParams, useSearchParams } from 'react-router'
import { PageHeader } from '../frame/controls/PageHeader'
import text from '../frame/controls/text.module.css'
import { Page } from '../frame/Page'
import { ListError } from '../interviews/ListError'
import { InterviewCheck } from './InterviewCheck'
import { InterviewsToCheck } from './InterviewsToCheck'
import { interviewToCheck, nextToCheck } from './interviewToCheck'
import { NamesAndPlaces } from './NamesAndPlaces'
import { ParticipantLabel } from './ParticipantLabel'
import styles from './PseudonymManager.module.css'
import { usePreview } from './usePreview'
import { usePseudonyms } from './usePseudonyms'

/** Where people's names are taken out of the interviews. Another study starts it afresh. */
export function PseudonymManager() {
  const { projectId = '' } = useParams()
  return <Pseudonyms key={projectId} projectId={projectId} />
}

function Pseudonyms({ projectId }: { projectId: string }) {
  const pseudonyms = usePseudonyms(projectId)
  const { study, applied, error, setError } = pseudonyms
  const interviews = study?.project.transcripts ?? []
  const [query, setQuery] = useSearchParams()
  const [shown, setShown] = useState<string>()
  const interview = interviewToCheck(interviews, query.get('interview'), shown)
  // Whatever becomes of its mark, it stays until another one is chosen.
  if (interview && interview.id !== shown) setShown(interview.id)
  const preview = usePreview(projectId, interview?.id, study, setError)

  function choose(id: string) {
    pseudonyms.forgetApplied()
    setError('')
    setQuery({ interview: id }, { replace: true })
  }

  const notice = error.text && <ListError key={error.count} text={error.text} />
  if (!study) return <Page wide>{notice || <p className={text.waiting}>Loading…</p>}</Page>
  return (
    <Page wide>
      <PageHeader
        title="Pseudonyms"
        subtitle="Give every name, place and organisation that could identify someone a pseudonym, then check each interview against the list. The list stays on this computer: it is never exported or backed up."
      />
      {notice}
      <div className={styles.desk}>
        <div className={styles.columns}>
          <InterviewsToCheck interviews={interviews} current={interview} onChoose={choose} />
          {interview && (
            <InterviewCheck
              interview={interview}
              next={nextToCheck(interviews, interview)}
              names={study.names}
              preview={preview}
              changedLines={
                applied?.interviewId === interview.id ? applied.changedLines : undefined
              }
              applying={pseudonyms.applying}
              failed={error.text !== ''}
              onApply={() => pseudonyms.apply(interview.id)}
              onChoose={choose}
            />
          )}
          <div className={styles.names}>
            <NamesAndPlaces
              names={study.names}
              onAdd={pseudonyms.add}
              onRemove={pseudonyms.remove}
            />
            <ParticipantLabel
              stored={study.project.participant_pseudonym}
              onSave={pseudonyms.setLabel}
            />
          </div>
        </div>
      </div>
    </Page>
  )
}
