import { type FocusEvent, type KeyboardEvent, type SubmitEvent, useState } from 'react'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Icon } from '../frame/controls/Icon'
import { Drafts } from '../frame/saving/Drafts'
import { useBegunText } from '../frame/saving/useBegunText'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import type { Change } from './nextSteps'
import styles from './ProjectTodo.module.css'

interface AddTaskProps {
  projectId: string
  change: Change
}

/** By the study's id and a colon. */
const taskDrafts = new Drafts<string>('tasks')

/** A field that stays open for the next task. */
export function AddTask({ projectId, change }: AddTaskProps) {
  const [text, write] = useBegunText(taskDrafts, `${projectId}:`)
  const [isAsked, setAsked] = useState(false)
  const steady = useSteadyFocus<HTMLDivElement>()

  function add(event: SubmitEvent) {
    event.preventDefault()
    const task = text.trim()
    if (!task) return
    write(() => '')
    setAsked(true)
    // What could not be stored is there to be tried again, before what was typed since.
    const refused = (now: string) => [task, now].filter(Boolean).join(' ')
    const request = api.todos.add(projectId, task)
    request.catch(() => write(refused))
    void change(request)
  }

  function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    event.preventDefault()
    write(() => '')
    setAsked(false)
  }

  function leave({ currentTarget, relatedTarget }: FocusEvent) {
    if (currentTarget.contains(relatedTarget) || text.trim()) return
    write(() => '')
    setAsked(false)
  }

  if (!isAsked && !text) {
    return (
      <div {...steady}>
        <button type="button" className={styles.add} onClick={() => setAsked(true)}>
          <Icon name="plus" />
          Add task
        </button>
      </div>
    )
  }
  return (
    <div {...steady}>
      <form className={fields.row} onSubmit={add} onBlur={leave}>
        <input
          // biome-ignore lint/a11y/noAutofocus: the researcher has just asked for it.
          autoFocus={isAsked}
          className={fields.field}
          aria-label="Add a task"
          placeholder="Add a task…"
          autoComplete="off"
          value={text}
          onChange={({ target }) => write(() => target.value)}
          onKeyDown={pressKey}
        />
        <button type="submit" className={buttons.button} disabled={!text.trim()}>
          Add
        </button>
      </form>
    </div>
  )
}
