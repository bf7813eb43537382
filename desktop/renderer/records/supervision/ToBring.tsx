/*
 * Lists the diary notes linked to one meeting with the part 'bring', lets them be ticked, and
 * takes new ones in a single line. The notes are not kept in the meeting: each is a diary entry
 * whose link names it, while the meeting's discussed list holds the ids of those ticked. Adding
 * and ticking go through act, and the result comes back as new props. The lines from carried are
 * not listed here but go into the copied text.
 */
import { useEffect, useState } from 'react'
import { onOneLine } from '../../../shared/plain/onOneLine'
import type { DiaryEntry } from '../../../shared/records/diary'
import { noteWords } from '../../../shared/records/diaryWording'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Section } from '../../frame/controls/Section'
import { Tick } from '../../frame/controls/Tick'
import { titleFromText } from '../diary/diaryDraft'
import type { useActions } from '../useActions'
import { useBegunLine } from './lineDrafts'
import styles from './MeetingPage.module.css'
import { carried, notesFor } from './meetings'
import { toBringText } from './meetingWords'
import { NoteRow, sourceOf } from './NoteRow'
import { OneLine } from './OneLine'
import { talkThrough } from './talkThrough'

/** What each part of a meeting's page is given. */
export interface MeetingPartProps {
  projectId: string
  meeting: SupervisionMeeting
  meetings: readonly SupervisionMeeting[]
  entries: readonly DiaryEntry[]
  today: string
  interviewName: (transcriptId: string) => string
  act: ReturnType<typeof useActions>['act']
  onOpenEntry: (entryId: string) => void
}

/** What is gathered for a meeting, and ticked there. */
export function ToBring(props: MeetingPartProps) {
  const { projectId, meeting, meetings, entries, today, act } = props
  const gathered = notesFor(entries, meeting.id, 'bring')
  const lines = carried(meetings, meeting)
  // Days are written year first with fixed widths, so comparing them as text orders them by date.
  // Today's meeting still counts as ahead.
  const isAhead = meeting.date >= today
  // Names study, meeting and part, so a begun line comes back with its own meeting and does not
  // turn up under another.
  const draft = `${projectId}:${meeting.id}:bring`
  // Keeps the field in view for a past meeting too while it holds a begun line, which would
  // otherwise be out of reach.
  const [begun] = useBegunLine(draft)
  // The link with the part 'bring' is what makes notesFor find the new entry once the diary has
  // been read again.
  const bring = (words: string) =>
    act(`bring ${words}`, () =>
      api.diary.add(projectId, {
        ...{ title: titleFromText(words), text: words, tags: ['supervision'] },
        ...{ transcript_id: '', links: [] },
        supervision: { meeting_id: meeting.id, part: 'bring' },
      }),
    )
  return (
    <Section
      title="To bring"
      count={gathered.length > 0 && `· ${gathered.length}`}
      actions={
        gathered.length + lines.length > 0 && (
          <CopyButton text={() => toBringText(meeting, gathered, lines, today)} />
        )
      }
    >
      <ul>
        {gathered.map((entry) => {
          // The click below sends the state that is wanted, !isDone, together with the one entry's
          // id, and not a whole list made from this render.
          const isDone = meeting.discussed.includes(entry.id)
          return (
            <NoteRow
              key={entry.id}
              entry={entry}
              facts={sourceOf(entry, props.interviewName)}
              isDone={isDone}
              before={
                <Tick
                  label={`Talked through: ${onOneLine(noteWords(entry)).slice(0, 60)}`}
                  checked={isDone}
                  onClick={() =>
                    act(`discuss ${entry.id}`, () =>
                      talkThrough(projectId, meeting.id, entry.id, !isDone),
                    )
                  }
                />
              }
              onOpenEntry={props.onOpenEntry}
            />
          )
        })}
      </ul>
      {gathered.length === 0 && (
        <p className={styles.none}>
          {isAhead
            ? 'Nothing gathered yet. Choose For supervision in Add a reflection, or write it here.'
            : 'Nothing was gathered for this supervision.'}
        </p>
      )}
      {(isAhead || begun) && <OneLine draft={draft} label="Something to bring" onEnter={bring} />}
    </Section>
  )
}

/**
 * Takes a function, so the text is put together at the click and not at each render.
 */
function CopyButton({ text: words }: { text: () => string }) {
  const [isCopied, setCopied] = useState(false)
  // After two seconds the label goes back to 'Copy'. A second click in that time sets the same
  // state, so the timer runs on unchanged; the cleanup stops it when the button goes away.
  useEffect(() => {
    if (!isCopied) return
    const timer = setTimeout(() => setCopied(false), 2000)
    return () => clearTimeout(timer)
  }, [isCopied])
  // The label changes only after the clipboard has taken the text. A refusal is caught and leaves
  // the label as it was.
  const copy = () =>
    navigator.clipboard.writeText(words()).then(
      () => setCopied(true),
      () => undefined,
    )
  return (
    <button type="button" aria-live="polite" className={buttons.quiet} onClick={copy}>
      {isCopied ? 'Copied' : 'Copy'}
    </button>
  )
}
