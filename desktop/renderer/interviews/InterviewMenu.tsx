/*
 * The options menu of one interview: rename, open in the analysis, mark as done or take that back,
 * and delete. It changes nothing itself; each button hands over to the parent’s actions, to onMark
 * or to the navigation hook.
 */
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import menu from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { useOpenAnalysis } from '../studio/useOpenAnalysis'
import { DoneMenuSeal } from './DoneMark'
import { doneAction, isDone } from './doneMarks'
import type { InterviewActions } from './interviewActions'

interface InterviewMenuProps {
  interview: TranscriptMeta
  actions: InterviewActions
  /**
   * Takes no argument, so the caller has to bind it to this interview and work out which way the
   * mark turns.
   */
  onMark: () => void
}

export function InterviewMenu({ interview, actions, onMark }: InterviewMenuProps) {
  const { id, project_id, title } = interview
  // Picks both the seal and the words of the mark button, so the two can’t disagree.
  const done = isDone(interview)
  // Called while rendering, as hooks must be, and bound to the project; the click only adds the
  // interview’s id.
  const openAnalysis = useOpenAnalysis(project_id)
  return (
    <OptionsMenu label={`Options for ${title || 'interview'}`}>
      <button type="button" onClick={() => actions.rename(interview)}>
        <Icon name="pencil" />
        Rename interview
      </button>
      <button type="button" onClick={() => openAnalysis(id)}>
        <Icon name="tag" />
        Open analysis
      </button>
      <button type="button" data-kw-done-action="" onClick={onMark}>
        <DoneMenuSeal done={done} />
        {doneAction(done)}
      </button>
      <button
        type="button"
        className={menu.danger}
        onClick={() => actions.removeInterview(interview)}
      >
        <Icon name="trash" />
        Delete transcript
      </button>
    </OptionsMenu>
  )
}
