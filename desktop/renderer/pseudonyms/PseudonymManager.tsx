import { useState } from 'react'
import { useParams, useSearchParams } from 'react-router'
import { begunPseudonym } from '../../shared/pseudonyms/nameParts'
import { PageHeader } from '../frame/controls/PageHeader'
import { Page } from '../frame/Page'
import { ListError } from '../interviews/ListError'
import { useListError } from '../interviews/useListError'
import { ReadState } from '../study/ReadState'
import { useProject, usePseudonymList } from '../study/useStored'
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
  const study = useProject(projectId)
  const list = usePseudonymList(projectId)
  const { value: project } = study
  const { value: names } = list
  const { error, setError } = useListError()
  const pseudonyms = usePseudonyms(projectId, setError)
  const { applied } = pseudonyms
  const interviews = project?.transcripts ?? []
  const [query, setQuery] = useSearchParams()
  const [shown, setShown] = useState<string>()
  const [asked, setAsked] = useState(0)
  const [begun, setBegun] = useState({ real_value: '', pseudonym: '', count: 0 })
  const interview = interviewToCheck(interviews, query.get('interview'), shown)
  // Whatever becomes of its mark, it stays until another one is chosen.
  if (interview && interview.id !== shown) setShown(interview.id)
  const preview = usePreview(projectId, interview, names, asked, setError)

  function choose(id: string) {
    pseudonyms.forgetApplied()
    setError('')
    if (id === interview?.id) setAsked((count) => count + 1)
    setQuery({ interview: id }, { replace: true })
  }

  const begin = (name: string) =>
    setBegun(({ count }) => ({
      real_value: name,
      pseudonym: begunPseudonym(name, names ?? []),
      count: count + 1,
    }))

  const notice = (
    <>
      <ReadState of={[study, list]} waiting="Loading…" />
      {error.text && <ListError key={error.count} text={error.text} />}
    </>
  )
  if (!project || !names) return <Page wide>{notice}</Page>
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
              names={names}
              preview={preview}
              changedLines={
                applied?.interviewId === interview.id ? applied.changedLines : undefined
              }
              applying={pseudonyms.applying}
              failed={error.text !== ''}
              onApply={() => pseudonyms.apply(interview.id)}
              onChoose={choose}
              onBegin={begin}
            />
          )}
          <div className={styles.names}>
            <NamesAndPlaces
              names={names}
              begun={begun}
              onAdd={pseudonyms.add}
              onRemove={pseudonyms.remove}
            />
            <ParticipantLabel stored={project.participant_pseudonym} onSave={pseudonyms.setLabel} />
          </div>
        </div>
      </div>
    </Page>
  )
}
