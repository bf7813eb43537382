/*
 * Draws the options menu of one interview and passes each choice on. Renaming, details, avatar,
 * colour, analysis and the done mark go to callbacks, while reflections and pseudonyms are plain
 * links below `base`. Nothing is stored here, so what the menu shows follows its props.
 */
import { Link } from 'react-router'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { DoneMenuSeal } from './DoneMark'
import { doneAction } from './doneMarks'
import { InterviewColour } from './InterviewColour'
import styles from './ParticipantRow.module.css'

interface ParticipantMenuProps {
  transcript: TranscriptMeta
  /**
   * Stands directly before `/diary` and `/pseudonyms`, so it must not end in a slash.
   */
  base: string
  /**
   * Worked out by the parent and not read from `transcript` here. It sets both the seal and the
   * wording of the last button.
   */
  done: boolean
  onRename: () => void
  onEditDetails: () => void
  onChangeAvatar: () => void
  /**
   * Called with the colour alone, without an id, so the parent must have tied it to this
   * interview.
   */
  onColor: (color: string) => void
  onAnalyse: () => void
  onMark: () => void
}

export function ParticipantMenu(props: ParticipantMenuProps) {
  const { transcript, base, done } = props
  return (
    <OptionsMenu label={`More for ${interviewTitle(transcript.title)}`}>
      <button type="button" onClick={props.onRename}>
        <Icon name="pencil" />
        Rename
      </button>
      <button type="button" onClick={props.onEditDetails}>
        <Icon name="list" />
        Edit participant details
      </button>
      <button type="button" onClick={props.onChangeAvatar}>
        <Icon name="grid" />
        Change avatar…
      </button>
      <div className={styles.colour}>
        <Icon name="tag" />
        Tag colour
        <InterviewColour color={transcript.color} onChange={props.onColor} />
      </div>
      <button type="button" onClick={props.onAnalyse}>
        <Icon name="analysis" />
        Analyse
      </button>
      <Link to={`${base}/diary`}>
        <Icon name="book" />
        Open reflections
      </Link>
      <Link to={`${base}/pseudonyms?interview=${transcript.id}`}>
        <Icon name="eye" />
        Pseudonyms
      </Link>
      <button type="button" data-kw-done-action="" onClick={props.onMark}>
        <DoneMenuSeal done={done} />
        {doneAction(done)}
      </button>
    </OptionsMenu>
  )
}
