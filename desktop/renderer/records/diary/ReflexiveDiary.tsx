/*
 * Shows a study's diary as one of two views, entries or supervision, and lets the address decide
 * which. The view, the entry asked for and the chosen meeting are read from the search parameters,
 * and the toggles and the supervision view answer by writing a new address. The entry list is held
 * here, above both views, so that supervision can start editing an entry before the diary view is
 * on screen.
 */
import { useEffect, useState } from 'react'
import { useParams, useSearchParams } from 'react-router'
import { PageHeader } from '../../frame/controls/PageHeader'
import { Toggles } from '../../frame/controls/Toggles'
import { Page } from '../../frame/Page'
import { meetingNotes } from '../supervision/meetingNotes'
import { SupervisionView } from '../supervision/SupervisionView'
import { useInterviewName } from '../useInterviewName'
import { DiaryView } from './DiaryView'
import { NEW_ENTRY } from './useDiaryEdit'
import { useEntryList } from './useEntryList'

/** The diary of a study. Another study starts it afresh. */
export function ReflexiveDiary() {
  const { projectId = '' } = useParams()
  return <DiaryPage key={projectId} projectId={projectId} />
}

const VIEWS = { diary: 'Diary', supervision: 'Supervision' }

function DiaryPage({ projectId }: { projectId: string }) {
  const [address, setAddress] = useSearchParams()
  // Any other value, or none, falls back to the diary.
  const view = address.get('view') === 'supervision' ? 'supervision' : 'diary'
  const list = useEntryList(projectId)
  const interviewName = useInterviewName(projectId)

  // Notes of a meeting that could not be saved are tried again before anyone looks for them.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each view shows them.
  useEffect(() => void meetingNotes.flush(), [view])

  const asked = address.get('entry')
  const [opened, setOpened] = useState<string | null>(null)
  // Runs while rendering, once for each new `entry` in the address: with `?entry=7` the first pass
  // sees '7' against null, stores it and opens the entry, and the next pass finds them equal.
  // Without storing it, this would repeat on every render.
  if (asked !== opened) {
    setOpened(asked)
    if (asked && asked !== NEW_ENTRY) list.open(asked)
  }

  return (
    <Page>
      <PageHeader
        title="Reflexive diary"
        subtitle="A space for reflections, decisions and supervision notes."
        actions={
          <Toggles
            label="Diary view"
            names={VIEWS}
            value={view}
            onChoose={(next) => {
              // Setting the address again for the view already shown would drop its `entry` or
              // `meeting`.
              if (next !== view)
                setAddress(next === 'diary' ? {} : { view: next }, { replace: true })
            }}
          />
        }
      />
      {view === 'diary' && (
        <DiaryView {...{ projectId, list, interviewName }} isWriting={asked === NEW_ENTRY} />
      )}
      {view === 'supervision' && (
        <SupervisionView
          projectId={projectId}
          interviewName={interviewName}
          initialMeeting={address.get('meeting') ?? undefined}
          onChosen={(meeting) =>
            setAddress({ view, ...(meeting !== undefined && { meeting }) }, { replace: true })
          }
          onOpenEntry={(entry) => {
            list.edit(entry)
            // Leaving out `view` brings the diary back, and without `replace` the Back button
            // returns to supervision.
            setAddress({ entry })
          }}
        />
      )}
    </Page>
  )
}
