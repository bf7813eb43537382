/*
 * Draws the entries as a list in which a row is either a card or, while its id is in list.editing,
 * a composer in the same place. Which rows are open, being edited or to be jumped to is kept in
 * the list state that comes in as a prop, and the rows call back into it. The supervision meetings
 * are read here once for the whole list, so that each card can be told where its note is filed.
 */
import { useEffect } from 'react'
import { calendarDay } from '../../../shared/plain/calendarDay'
import type { DiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import { useToday } from '../../frame/timeOfDay'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { useRowsInTurn } from '../../frame/useRowsInTurn'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { recordIn } from '../../study/recordIn'
import { useSupervision } from '../../study/useStored'
import { dayShort } from '../supervision/meetingWords'
import { DiaryComposer } from './DiaryComposer'
import { isForSupervision } from './diaryDraft'
import { EntryCard } from './EntryCard'
import styles from './EntryCard.module.css'
import type { LinkTarget } from './linkTargets'
import type { EntryListState } from './useEntryList'

interface EntryListProps {
  projectId: string
  project: ProjectDetailForScreens | undefined
  entries: readonly DiaryEntry[]
  targets: readonly LinkTarget[]
  list: EntryListState
}

export function EntryList({ projectId, project, entries, targets, list }: EntryListProps) {
  // Undefined until the meetings are read; notes for supervision then get a label without a date.
  const meetings = useSupervision(projectId).value?.meetings
  const today = calendarDay(useToday())
  const rows = useRowsInTurn(entries)
  const steady = useSteadyFocus<HTMLUListElement>()
  const focusSoon = useFocusSoon()
  // The effect below depends on goal alone. If it also followed editing, closing a composer could
  // pull the focus back to an old goal.
  const { goal, editing } = list
  // biome-ignore lint/correctness/useExhaustiveDependencies: each goal is gone to once.
  useEffect(() => {
    // Where it is written, the box takes the focus.
    if (!goal || editing.has(goal.id)) return
    focusSoon(() => {
      // Found through the data-entry attribute that EntryCard sets, at the time the callback runs.
      // CSS.escape lets an id hold quotes or backslashes without breaking the selector.
      const card = document.querySelector<HTMLElement>(`[data-entry="${CSS.escape(goal.id)}"]`)
      if (goal.isFarAway) card?.scrollIntoView()
      return card
    })
  }, [goal])
  return (
    <ul {...steady}>
      {rows.map((entry) =>
        editing.has(entry.id) ? (
          <li key={entry.id} className={styles.row}>
            <DiaryComposer
              projectId={projectId}
              project={project}
              entry={entry}
              targets={targets}
              onSaved={list.keep}
              onCancel={() => list.stopEditing(entry.id)}
            />
          </li>
        ) : (
          <EntryCard
            key={entry.id}
            projectId={projectId}
            entry={entry}
            isOpen={list.expanded.has(entry.id)}
            interview={recordIn(project?.transcripts, entry.transcript_id)?.title || 'Interview'}
            filed={filedUnder(entry, meetings, today)}
            targets={targets}
            onToggle={list.toggle}
            onEdit={list.edit}
            onRemove={list.remove}
          />
        ),
      )}
    </ul>
  )
}

function filedUnder(
  entry: DiaryEntry,
  meetings: readonly SupervisionMeeting[] | undefined,
  today: string,
): string {
  // The card shows no label for an empty string.
  if (!isForSupervision(entry)) return ''
  const meeting = recordIn(meetings, entry.supervision?.meeting_id)
  // Covers a note with no meeting, meetings that are not read yet, and a meeting that is not among
  // them.
  if (!meeting) return 'Supervision'
  // A note with the part 'bring' reads "To bring to supervision" and then the day of the meeting;
  // with another part or none it reads "Supervision" and the day.
  const what = entry.supervision?.part === 'bring' ? 'To bring to supervision' : 'Supervision'
  return `${what} · ${dayShort(meeting.date, today)}`
}
