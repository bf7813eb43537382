/*
 * Lays out one supervision: its day and details, then what is left from earlier meetings, what to
 * bring, the notes and what was agreed. The parts get the same props and pick what they need.
 * Ticks, removals and new agreed lines go to the supervision api through act, while notes are
 * saved by NotesBox on its own path. Only the choice of the note in the box is kept as state here;
 * the rest follows from the props at each render.
 */
import { useState } from 'react'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Section } from '../../frame/controls/Section'
import { Tick } from '../../frame/controls/Tick'
import text from '../../frame/controls/text.module.css'
import { firstClick } from '../../frame/firstClick'
import styles from './MeetingPage.module.css'
import { carried, notesFor } from './meetings'
import { dayName, meetingDetails, nearWords } from './meetingWords'
import { NoteRow, sourceOf } from './NoteRow'
import rows from './NoteRow.module.css'
import { NotesBox } from './NotesBox'
import { OneLine } from './OneLine'
import { type MeetingPartProps, ToBring } from './ToBring'

/**
 * The props of the parts and one more, so that the page can spread all it gets into each of them.
 */
interface MeetingPageProps extends MeetingPartProps {
  onChange: () => void
}

/** What is brought to one supervision, and what comes of it. */
export function MeetingPage(props: MeetingPageProps) {
  const { meeting, today, onChange } = props
  // This and the details can be empty, and then their elements are left out together with the dot
  // before them.
  const near = nearWords(meeting.date, today)
  const details = meetingDetails(meeting)
  return (
    <>
      <header className={styles.head}>
        <div>
          <h2>
            {dayName(meeting.date, today)}
            {near && <small> · {near}</small>}
          </h2>
          {details && <p className={text.quiet}>{details}</p>}
        </div>
        <button type="button" className={buttons.quiet} onClick={onChange}>
          Change…
        </button>
      </header>
      <div className={styles.parts}>
        <FromLastTime {...props} />
        <ToBring {...props} />
        <Notes {...props} />
        <Agreed {...props} />
      </div>
    </>
  )
}

/**
 * Lines agreed at other meetings that are carried to this one. They show unticked, and the click
 * only ever sets them to done.
 */
function FromLastTime({ projectId, meeting, meetings, today, act }: MeetingPartProps) {
  // Each line comes with the meeting it belongs to. The tick must be stored under that meeting's
  // id, not under the one on this page.
  const lines = carried(meetings, meeting)
  // No heading without lines, unlike Notes and Agreed, which stay because something can be written
  // in them.
  if (lines.length === 0) return null
  return (
    <Section title="From last time">
      <ul>
        {lines.map(({ meeting: earlier, line }) => (
          <li key={line.id} className={rows.row}>
            <Tick
              label={`Done: ${line.text}`}
              checked={false}
              onClick={() =>
                act(`tick ${line.id}`, () =>
                  api.supervision.tick(projectId, earlier.id, line.id, true),
                )
              }
            />
            <div className={rows.words}>
              <p>{line.text}</p>
              <small>Agreed {dayName(earlier.date, today)}</small>
            </div>
          </li>
        ))}
      </ul>
    </Section>
  )
}

/**
 * One note is edited in the box, and the others are listed below it as rows that open in the
 * diary.
 */
function Notes(props: MeetingPartProps) {
  const { projectId, meeting, entries, today } = props
  const notes = notesFor(entries, meeting.id, 'notes')
  // An older note that comes to this meeting meanwhile doesn't take the box over.
  const [first] = useState(notes[0]?.id)
  // If B was first when this was mounted and A now comes before it, B stays in the box and A is
  // listed. If there was no note at first, or the remembered one is gone, nothing matches and the
  // first of the present notes is taken. So the note made by a first save moves into the box.
  const own = notes.find(({ id }) => id === first) ?? notes[0]
  // Comparing the objects themselves works because own was taken out of this same array.
  const others = notes.filter((entry) => entry !== own)
  return (
    <Section title="Notes">
      <NotesBox
        projectId={projectId}
        meeting={meeting}
        day={dayName(meeting.date, today)}
        entry={own}
      />
      {others.length > 0 && (
        <ul>
          {others.map((entry) => (
            <NoteRow
              key={entry.id}
              entry={entry}
              facts={sourceOf(entry, props.interviewName)}
              onOpenEntry={props.onOpenEntry}
            />
          ))}
        </ul>
      )}
    </Section>
  )
}

/**
 * Here a tick can be taken back, since the click sends the opposite of what is stored. The draft
 * of a new line is kept by project and meeting, so a line begun for one meeting doesn't turn up at
 * another. act's answer goes back to OneLine, which needs to know whether the words were stored.
 */
function Agreed({ projectId, meeting, act }: MeetingPartProps) {
  const { id, agreed } = meeting
  return (
    <Section title="Agreed">
      <ul>
        {agreed.map((line) => (
          <li key={line.id} className={rows.row} data-done={line.done || undefined}>
            <Tick
              label={`Done: ${line.text}`}
              checked={line.done}
              onClick={() =>
                act(`tick ${line.id}`, () =>
                  api.supervision.tick(projectId, id, line.id, !line.done),
                )
              }
            />
            <p className={rows.words}>{line.text}</p>
            <button
              type="button"
              aria-label={`Remove: ${line.text}`}
              className={buttons.icon}
              onClick={firstClick(() =>
                act(
                  `remove ${line.id}`,
                  () => api.supervision.unagree(projectId, id, line.id),
                  'Agreed line removed.',
                ),
              )}
            >
              ×
            </button>
          </li>
        ))}
      </ul>
      <OneLine
        draft={`${projectId}:${id}:agreed`}
        label="Something you agreed"
        placeholder="Something you agreed, one line each"
        onEnter={(words) =>
          act(`agree ${words}`, () => api.supervision.agree(projectId, id, words))
        }
      />
      {agreed.length > 0 && (
        <p className={styles.hint}>Each agreed line is also in Next steps on the Overview.</p>
      )}
    </Section>
  )
}
