/*
 * Draws one interview as a row with avatar, name, facts, status and menu. The row holds the
 * renaming flag and the handles of two popovers, so that its menu can open what is drawn in other
 * places of the row. A new name or new details go up to the parent, which stores them and passes
 * the changed transcript back down. The done mark goes another way, through `useSaidMark`, which
 * is given `onError`.
 */
import { type CSSProperties, useRef, useState } from 'react'
import { Link } from 'react-router'
import { participantStatus } from '../../shared/interviews/participantStatus'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { ListRow } from '../frame/controls/ListRow'
import row from '../frame/controls/ListRow.module.css'
import type { HoverPopoverHandle } from '../frame/menus/HoverPopover'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { AvatarPopover } from './AvatarPopover'
import { DetailsPopover } from './DetailsPopover'
import { DoneWord } from './DoneMark'
import { isDone } from './doneMarks'
import { normaliseDetails } from './normaliseDetails'
import { ParticipantMenu } from './ParticipantMenu'
import styles from './ParticipantRow.module.css'
import { participantName } from './participantName'
import { UndoSaidMark } from './UndoSaidMark'
import { useBlinkOnce } from './useBlinkOnce'
import { useSaidMark } from './useSaidMark'

export interface ParticipantRowProps {
  transcript: TranscriptMeta
  /** The address of the project. */
  base: string
  /** Where the researcher was last. */
  current: boolean
  /** Some of its passages are saved. */
  analysed: boolean
  /** The cloth of the project's cover, for the current row. */
  spine?: { ground: string; deep: string }
  onAnalyse: () => void
  /**
   * This and `onEditDetails` are called with the row's id. `onColor` and `onAnalyse` get none, so
   * the parent has to tie those two to this interview.
   */
  onRename: (transcriptId: string, name: string) => void
  onEditDetails: (transcriptId: string, details: string) => void
  /** Empty for no colour. */
  onColor: (color: string) => void
  onError: (sentence: string) => void
}

/** What a study knows about the person behind an interview, to be changed where it stands. */
export function ParticipantRow(props: ParticipantRowProps) {
  const { transcript, base, current, spine, onError } = props
  const { id, participant_details } = transcript
  const name = interviewTitle(transcript.title)
  // Set by the menu as well as by the pencil beside the name, which is why it is held here and not
  // in the name itself.
  const [renaming, setRenaming] = useState(false)
  const blink = useBlinkOnce(current)
  // One object for three places: the avatar looks pressed while `said.done` is true,
  // `UndoSaidMark` gets it to take a mark back, and the menu says the opposite mark through it.
  const marks = useSaidMark(onError)
  const steady = useSteadyFocus<HTMLLIElement>()
  const avatar = useRef<HoverPopoverHandle>(null)
  // Its popover is not drawn while the name is being edited, so this can be null; the menu
  // therefore reaches it with `?.`.
  const details = useRef<HoverPopoverHandle>(null)
  const done = isDone(transcript)
  return (
    <ListRow
      {...steady}
      data-inline-root=""
      data-kw-transcript-id={id}
      data-current={current ? '' : undefined}
      className={styles.row}
      style={
        spine && ({ '--spine-cloth': spine.ground, '--spine-deep': spine.deep } as CSSProperties)
      }
      picture={
        <AvatarPopover
          ref={avatar}
          interview={transcript}
          name={name}
          done={done}
          pressed={marks.said?.done === true}
          blink={blink}
          eyes={current ? 'near' : 'hover'}
        />
      }
      {...participantName({
        name,
        current,
        renaming,
        setRenaming,
        // The id is added here, so the name field deals with the typed text alone.
        onRename: (typed) => props.onRename(id, typed),
      })}
      facts={
        <>
          {done && <DoneWord />}
          <UndoSaidMark marks={marks} transcriptId={id} name={name} onError={onError} />
          {participant_details && (
            <span className={styles.details}>{normaliseDetails(participant_details)}</span>
          )}
          {!renaming && (
            <DetailsPopover
              ref={details}
              name={name}
              details={participant_details}
              onSave={(text) => props.onEditDetails(id, text)}
            />
          )}
        </>
      }
      status={<Status {...props} />}
      menu={
        <ParticipantMenu
          transcript={transcript}
          base={base}
          done={done}
          onRename={() => setRenaming(true)}
          onEditDetails={() => details.current?.open()}
          onChangeAvatar={() => avatar.current?.open()}
          onColor={props.onColor}
          onAnalyse={props.onAnalyse}
          onMark={() => marks.sayOpposite(transcript)}
        />
      }
    >
      <Link to={`${base}/transcript/${id}`} className={row.opens}>
        Open transcript
        <Icon name="chevronRight" />
      </Link>
    </ListRow>
  )
}

/**
 * Takes the row's own props. Only `needs-pseudonymisation` becomes a link, because it asks for a
 * step that is done on another page; every other status is plain text with its key in
 * `data-status` for the styles.
 */
function Status({ transcript, base, analysed }: ParticipantRowProps) {
  const { id, title, pseudonymised, status } = transcript
  // `analysed` comes from the passage counts and not from the transcript, so the status can change
  // while the transcript stays the same.
  const { key, label } = participantStatus(pseudonymised, status, analysed)
  if (key !== 'needs-pseudonymisation') {
    return (
      <span className={styles.status} data-status={key}>
        {label}
      </span>
    )
  }
  // The visible label does not say whose interview it is, so the `aria-label` adds the title for
  // those who hear the link out of its row.
  return (
    <Link
      to={`${base}/pseudonyms?interview=${id}`}
      aria-label={`${label}: pseudonymise ${interviewTitle(title)}`}
      className={styles.status}
    >
      {label} ›
    </Link>
  )
}
