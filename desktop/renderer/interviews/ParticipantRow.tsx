import { type CSSProperties, useRef, useState } from 'react'
import { Link } from 'react-router'
import { interviewTitle } from '../../shared/interviewTitle'
import { participantStatus } from '../../shared/participantStatus'
import type { TranscriptMeta } from '../../shared/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { InlineEdit } from '../frame/controls/InlineEdit'
import { HoverPopover, type HoverPopoverHandle } from '../frame/menus/HoverPopover'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { AvatarPopover } from './AvatarPopover'
import { DetailsEditForm } from './DetailsEditForm'
import { DoneWord } from './DoneMark'
import { isDone } from './doneMarks'
import { normaliseDetails } from './normaliseDetails'
import { ParticipantMenu } from './ParticipantMenu'
import styles from './ParticipantRow.module.css'
import { UndoDone } from './UndoDone'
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
  onRename: (transcriptId: string, name: string) => void
  onEditDetails: (transcriptId: string, details: string) => void
  /** Empty for no colour. */
  onColor: (color: string) => void
  /** The avatar is another one. */
  onChanged: () => void
  onError: (sentence: string) => void
}

/** What a study knows about the person behind an interview, to be changed where it stands. */
export function ParticipantRow(props: ParticipantRowProps) {
  const { transcript, base, current, analysed, spine, onChanged, onError } = props
  const { id, participant_details } = transcript
  const name = interviewTitle(transcript.title)
  const [renaming, setRenaming] = useState(false)
  const blink = useBlinkOnce(current)
  const { said, forget, sayOpposite } = useSaidMark(onError)
  const steady = useSteadyFocus<HTMLLIElement>()
  const avatar = useRef<HoverPopoverHandle>(null)
  const details = useRef<HoverPopoverHandle>(null)
  const menu = useRef<HTMLSpanElement>(null)
  const done = isDone(transcript)
  const status = participantStatus(transcript.pseudonymised, transcript.status, analysed)
  const detailsAction = participant_details ? 'Edit details' : 'Add details'

  return (
    <li
      {...steady}
      data-inline-root=""
      data-kw-transcript-id={id}
      data-current={current ? '' : undefined}
      className={styles.row}
      style={
        spine && ({ '--spine-cloth': spine.ground, '--spine-deep': spine.deep } as CSSProperties)
      }
    >
      <AvatarPopover
        ref={avatar}
        interview={transcript}
        name={name}
        done={done}
        pressed={said?.done === true}
        blink={blink}
        eyes={current ? 'near' : 'hover'}
        onChanged={onChanged}
      />
      <div className={styles.words}>
        <div className={styles.line}>
          {renaming ? (
            <InlineEdit
              autoFocus
              className={styles.edit}
              label="Interview name"
              value={name}
              onSave={(typed) => {
                setRenaming(false)
                props.onRename(id, typed)
              }}
              onCancel={() => setRenaming(false)}
            />
          ) : (
            <>
              <strong className={styles.name}>{name}</strong>
              {current && <span className={styles.current}>• Current</span>}
              <button
                type="button"
                title="Rename"
                aria-label={`Rename ${name}`}
                className={styles.quiet}
                onClick={() => setRenaming(true)}
              >
                <Icon name="pencil" size={13} />
              </button>
            </>
          )}
        </div>
        <div className={styles.line}>
          {done && <DoneWord />}
          {said && (
            <UndoDone
              key={String(said.done)}
              transcriptId={id}
              name={name}
              done={said.done}
              onGone={(undone) => {
                forget(said)
                if (undone) menu.current?.querySelector('button')?.focus()
              }}
              onError={onError}
            />
          )}
          {participant_details && (
            <span className={styles.details}>{normaliseDetails(participant_details)}</span>
          )}
          {!renaming && (
            <HoverPopover
              ref={details}
              label={`${detailsAction} for ${name}`}
              hoverOpens={false}
              side="below"
              className={participant_details ? styles.quiet : styles.add}
              panelClassName={styles.panel}
              trigger={
                <>
                  <Icon name="pencil" size={12} />
                  {detailsAction}
                </>
              }
            >
              {(close) => (
                <DetailsEditForm
                  details={normaliseDetails(participant_details)}
                  onSave={(text) => props.onEditDetails(id, text)}
                  close={close}
                />
              )}
            </HoverPopover>
          )}
        </div>
      </div>
      {status.key === 'needs-pseudonymisation' ? (
        <Link
          to={`${base}/pseudonyms?interview=${id}`}
          aria-label={`${status.label}: pseudonymise ${name}`}
          className={styles.status}
        >
          {status.label} ›
        </Link>
      ) : (
        <span className={styles.status} data-status={status.key}>
          {status.label}
        </span>
      )}
      <Link to={`${base}/transcript/${id}`} className={buttons.quiet}>
        Open transcript
        <Icon name="chevronRight" />
      </Link>
      <span ref={menu} data-kw-row-menu="" className={styles.menu}>
        <ParticipantMenu
          transcript={transcript}
          base={base}
          done={done}
          onRename={() => setRenaming(true)}
          onEditDetails={() => details.current?.open()}
          onChangeAvatar={() => avatar.current?.open()}
          onColor={props.onColor}
          onAnalyse={props.onAnalyse}
          onMark={() => sayOpposite(transcript)}
        />
      </span>
    </li>
  )
}
